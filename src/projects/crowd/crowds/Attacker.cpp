/*
 * Decides what happens when a unit of a crowd touches something: gifts and bonuses are collected,
 * obstacles damaged, and other units recruited or fought. WhenTriggerEntered passes each contact
 * to Meet, which sorts it by its ColliderInfo. A result of true means the contact is settled;
 * false puts it into unsettled_, and MeetAgain tries it again until it is settled, leaves or is
 * switched off. The collider, recruiter and owner are set from outside, and without a recruiter
 * contacts are ignored.
 */
#include "projects/crowd/crowds/Attacker.h"

#include "combat/crashing/ICrashable.h"
#include "core/debug/DebugSubject.h"
#include "core/debug/DebugTools.h"
#include "core/services/ExtensionsBase.h"
#include "core/services/OptionalServices.h"
#include "engine/objects/Type.h"
#include "engine/physics/SphereCollider.h"
#include "projects/crowd/bots/AIBrask.h"
#include "projects/crowd/crowds/ColliderInfo.h"
#include "projects/crowd/crowds/IColliderInfoContainer.h"
#include "projects/crowd/crowds/PlayerCrowd.h"
#include "projects/crowd/crowds/Recruiter.h"
#include "projects/crowd/crowds/TopDownPController.h"
#include "projects/crowd/map/BonusCrowd.h"
#include "projects/crowd/map/UnitGift.h"
#include "world/events/DataGameEvent.h"

namespace Morvik {

void Attacker::SetCollider(engine::SphereCollider* collider) { collider_ = collider; }
void Attacker::SetRecruiter(Morvik::Recruiter* recruiter) { recruiter_ = recruiter; }
void Attacker::SetOwner(PController* owner) { owner_ = owner; }

void Attacker::WhenStarted() { pController_ = object->GetAbove<PController>(); }

DataGameEvents* Attacker::Events() {
  // Looked up on first use and then kept; while nothing is found, each call tries again.
  if (!events_) events_ = ExtensionsBase::GetDatas<DataGameEvents>(ReferenceType::GameEvents);
  return events_;
}

bool Attacker::IsLeader() const {
  IAI* brain = pController_ ? pController_->AI() : nullptr;
  // A unit without an AI counts as a leader, and so does a missing controller.
  return !brain || brain->Main();
}

void Attacker::WhenTriggerEntered(engine::Collider* touched) {
  if (!recruiter_ || Meet(touched)) return;
  unsettled_.push_back(touched);
  // One routine serves the whole list, so a second contact only joins the queue.
  if (!meeting_.IsRunning()) Start(MeetAgain(), &meeting_);
}

void Attacker::WhenTriggerLeft(engine::Collider* touched) { std::erase(unsettled_, touched); }

// Nobody enters a second time while he stays. So without this, two crowds would stand in each other in peace
// once a shield is over.
Routine Attacker::MeetAgain() {
  while (!unsettled_.empty()) {
    co_await Seconds(time);
    // The last contact may have left during the wait, and front() needs a list that is not empty.
    if (unsettled_.empty()) break;
    const Ref<engine::Collider> next = unsettled_.front();
    // Taken out before the attempt and put back at the end if it fails, so the others get their
    // turn: A, B becomes B, A.
    unsettled_.erase(unsettled_.begin());
    // What somebody else has picked up meanwhile is gone, though it may not have left yet.
    if (next && next->IsOn() && recruiter_ && !Meet(next)) unsettled_.push_back(next);
  }
}

bool Attacker::Meet(engine::Collider* touched) {
  // After a touch there is a pause of time seconds. If time is 0.5 and the touch was at 10.0, a
  // contact at 10.3 is put off, not lost.
  if (engine::Client::Current().clock.Now() - DelayTime < time) return false;
  auto* container = OptionalServices::ByKey<IColliderInfoContainer>(StaticType::CollidersContainer);
  auto* other = container ? As<ColliderInfo>(container->GetInfo(touched)) : nullptr;
  // A collider without an info has nothing to offer later either, so it counts as settled.
  if (!other || !pController_) return true;
  PlayerCrowd* player = recruiter_->Player();
  if (other->IsGift()) {
    // Gifts and bonuses are for leaders; for the other members the contact is settled without
    // effect.
    if (!IsLeader()) return true;
    other->Gift()->Get(pController_->IsMine(), player);
    player->IncrementStat("gift", 1);
  } else if (other->IsBonus()) {
    if (IsLeader()) other->Bonus()->Get(player->ColliderInfo());
  } else if (other->IsCrash()) {
    Crash(other);
  } else {
    return Touch(other);
  }
  return true;
}

void Attacker::Crash(ColliderInfo* obstacle) {
  ICrashable* crashable = obstacle->Crashable();
  DataGameEvents* events = Events();
  DataGameEvent* event = events ? events->Current() : nullptr;
  const bool isDayOfForce = event && event->ReferenceId() == "events.dayOfForce";
  PlayerCrowd* player = recruiter_->Player();
  const float strength = crashable->HP();
  // The crowd must be stronger than the obstacle: 30 HP withstand a power of 30, while a power of
  // 31 deals 3 damage per contact. On the day of force the limit falls away and the damage equals
  // the full HP.
  if (!isDayOfForce && strength >= static_cast<float>(player->Power())) return;
  const bool isBroken =
      crashable->GetDamage(-1, isDayOfForce ? strength : strength / 10, transform->Position());
  if (isBroken && obstacle->IsCar()) player->IncrementStat("car", 1);
}

bool Attacker::Touch(ColliderInfo* other) {
  TopDownPController* unit = other->PController();
  if (!unit || unit == recruiter_->PController()) return true;
  BOTS::AIBrask* brain = other->AI();
  // One of ours; and on a leader's own sphere, neutral people and the leaders of bots.
  if (brain && brain->Owner() == owner_) return true;
  // The leader of a crowd with a power above 1 is left alone here.
  if (other->Player() && other->Player()->Power() > 1) return true;
  // The pause begins even if the unit turns out to be immortal, so the next attempt has to wait as
  // well.
  DelayTime = engine::Client::Current().clock.Now();
  if (unit->Immortal()) return false;
  if (force) return Fight(other);
  recruiter_->SetMine(other, true);
  return true;
}

// Both fall, whatever the strength of their crowds. A crowd whose last member falls loses its leader too.
bool Attacker::Fight(ColliderInfo* other) {
  TopDownPController* enemy = other->PController();
  BOTS::AIBrask* enemyBrain = other->AI();
  if (pController_->Dead || enemy->Dead || IsLeader()) return true;
  // Only ordinary members with an AI and a team of 0 or more can be fought.
  if (!enemyBrain || enemyBrain->Main() || enemy->Team() < 0) return true;
  PlayerCrowd* ours = recruiter_->Player();
  PlayerCrowd* theirs = other->Player();
  // A member's info may carry no crowd, in which case the crowd is found through its owner.
  if (!theirs && enemyBrain->Owner()) theirs = enemyBrain->Owner()->object->Get<PlayerCrowd>();
  if (!ours || !theirs) return true;
  // A shield on either side puts the fight off, and MeetAgain returns to it while the two still
  // touch.
  if (ours->Shield() || theirs->Shield()) return false;

  const auto fall = [](PlayerCrowd* loser, PlayerCrowd* winner, ColliderInfo* touched, PController* killer) {
    if (!loser->Controllers().empty()) return;
    auto* leader = As<TopDownPController>(loser->Controller());
    engine::Log::Error("KILL: " + (leader ? leader->object->name : ""), loser);
    if (Morvik::Recruiter* ring = winner->Recruiter()) {
      ring->Kill(touched, leader ? As<BOTS::AIBrask>(leader->AI()) : nullptr, loser, true, true);
    }
    if (leader) leader->Death(killer);
  };
  // Each crowd is checked after the death of its member, because fall acts only on a crowd with no
  // controllers left. If both lose their last member, both leaders die, theirs first.
  enemy->Death(pController_);
  fall(theirs, ours, other, pController_);
  pController_->Death(enemy);
  fall(ours, theirs, ours->ColliderInfo(), As<TopDownPController>(theirs->Controller()));
  return true;
}

void Attacker::Describe(engine::Type& type) {
  type.Field("time", &Attacker::time);
  type.Field("force", &Attacker::force);
}
ENGINE_TYPE(Attacker)

}  // namespace Morvik
