/*
 * Decides which blows of a match count, and keeps its fighters, its phase and the player's pay.
 * Fighters come in through Add() and go through RemoveHPSystem(). A blow runs from Damage() or
 * Wound() into the target's hit points, whose Destroy message comes back to Reaction() and is
 * booked by OnFelled(). Net events set phase_ in OnPhase(), and phase_ gates both the blows and
 * the statistics. Frags are paid as they fall, and paidFrags_ remembers them until the result.
 */
#include "projects/samples/arena/match/MatchArena.h"

#include <algorithm>
#include <utility>

#include "combat/health/Destroyed.h"
#include "combat/health/HitPointsSystem.h"
#include "core/helpers/ExtensionMethods.h"
#include "core/messages/Message.h"
#include "core/services/ExtensionsBase.h"
#include "core/services/OptionalServices.h"
#include "core/values/Clamper.h"
#include "data/profile/IProfile.h"
#include "data/statistics/Awards.h"
#include "data/statistics/IBattleRankSystem.h"
#include "data/statistics/StatisticChange.h"
#include "data/statistics/StatisticParameter.h"
#include "engine/maths/Maths.h"
#include "engine/objects/Type.h"
#include "engine/scene/SceneObject.h"
#include "media/effects/HitType.h"
#include "online/connector/NetEvent.h"
#include "online/players/Team.h"
#include "online/sync/INetPlayer.h"
#include "projects/samples/arena/fighters/Fighter.h"
#include "screens/plates/ITeamManager.h"
#include "world/flow/ResultContext.h"
#include "world/rules/GameRules.h"

namespace Morvik::Samples {

MatchArena* MatchArena::Current() { return OptionalServices::Master<MatchArena>(); }

void MatchArena::WhenStarted() {
  ExtensionsBase::AddSubscriber(StaticType::NetEventsDispatcher, this);
  if (auto* ranks = OptionalServices::BattleRankSystem()) AddSubscriber(ranks);
}

void MatchArena::Reaction(Message message, const Params& parameters) {
  if (message == Message::NetMessageReceive && parameters.Get<NetEvent>() == NetEvent::GamePhase)
    OnPhase(static_cast<GamePhase>(parameters.Get<int32_t>()));
  if (message == Message::Destroy) {  // from any hit points in the scene
    const auto destroyed = Destroyed::Read(parameters);
    // A performer who is no fighter, such as the -1 of a hazard, gives null here: the death
    // counts, but nobody gets a frag.
    OnFelled(Find(destroyed.viewId), Find(destroyed.performerId), destroyed.isHeadShot);
  }
}

// Fighters

int32_t MatchArena::Add(Fighter* fighter) {
  fighters_.emplace_back(fighter);
  // The others get 1, 2 and so on, and a number isn't given again after its fighter is removed.
  return fighter->IsMine() ? 0 : ++lastId_;  // the blows of a melee weapon always come from 0
}

void MatchArena::RemoveHPSystem(IHitPointsSystem* hpSystem) {
  // Links whose fighter is already gone are swept out along with the one asked for.
  std::erase_if(fighters_, [&](Fighter* one) { return !one || one->object == hpSystem->GameObject(); });
}

Fighter* MatchArena::Find(int32_t id) {
  for (Fighter* fighter : fighters_) {
    if (fighter && fighter->ViewID() == id) return fighter;
  }
  return nullptr;
}

Fighter* MatchArena::Player() {
  for (Fighter* fighter : fighters_) {
    if (fighter && fighter->IsMine()) return fighter;
  }
  return nullptr;
}

int32_t MatchArena::Team() { return Player() ? Player()->Team() : 0; }

INetPlayer* MatchArena::GetPlayerByOwnerID(int32_t ownerId) {
  Fighter* fighter = Find(ownerId);
  return fighter ? fighter->object->Get<INetPlayer>() : nullptr;
}

// Hits

void MatchArena::Damage(int32_t performerId, int32_t targetId, float damage, ColliderType colliderType) {
  const bool isOwn = Player() && performerId == Player()->ViewID();
  if (!Wound(performerId, targetId, damage, colliderType) || !isOwn) return;
  // A blast is one hit, whomever else it reaches.
  constexpr float blast = 0.05f;  // seconds
  const float now = engine::Client::Current().clock.Now();
  // The exchange stores the new time even for a hit that isn't counted. Hits at 1.00, 1.03 and
  // 1.06 are therefore one, though the last comes 0.06 after the first.
  if (now - std::exchange(hitTime_, now) > blast) Count(StatisticParameter::Hits, 1);
}

bool MatchArena::Wound(int32_t performerId, int32_t targetId, float damage, ColliderType colliderType) {
  Fighter *performer = Find(performerId), *target = Find(targetId);
  if (phase_ != GamePhase::Game || !target || !target->IsAlive()) return false;
  // This also keeps a fighter from hurting himself. A performer whom Find() doesn't know passes,
  // which lets hazards hurt.
  if (performer && performer->Team() == target->Team()) return false;
  // Who leaves stands there a moment longer, but the rules no longer know him.
  if (!target->IsInRoom() || (performer && !performer->IsInRoom())) return false;

  HitPointsSystem* hpSystem = target->HitPoints();
  // What is left bounds the blow: 40 against 15 hit points is dealt, shown and counted as 15.
  damage = std::min(damage, hpSystem->HitPoints()->current);
  if (performer && performer->IsMine()) {
    // Told before the damage is dealt, so that the hit precedes the frag it may cause.
    ExtensionsBase::Reaction(StaticType::UI, Message::Hit,
                             {HitType::None, target->transform->Position(), damage, target->transform});
    ExtensionsBase::Reaction(StaticType::UI, Message::BattleAchieveRequest,
                             {"iHit", engine::Maths::ToInt32(damage)});
    Count(StatisticParameter::Damage, damage);
  }
  hpSystem->Damage(performerId, static_cast<int32_t>(colliderType), damage);
  hpSystem->Event(Message::Hit, {hpSystem->HitPoints()});
  return true;
}

// The feed and the score are the rules' business.
void MatchArena::OnFelled(Fighter* fallen, Fighter* killer, bool headShot) {
  if (!fallen) return;
  fallen->deaths++;
  if (!killer) return;
  killer->frags++;
  if (!killer->IsMine()) return;
  const auto* awards = OptionalServices::ByKey<Awards>(StaticType::Awards);
  const AwardParameter* award = awards ? awards->Find(StatisticParameter::Frags) : nullptr;
  ExtensionsBase::Reaction(StaticType::UI, Message::BattleAchieveRequest,
                           {headShot ? "iHeadShot" : "iKill", award ? award->experience : 0});
  Count(StatisticParameter::Frags, 1);
  Pay(1);
}

// At once, so that who leaves early or loses his connection keeps what he has earned.
void MatchArena::Pay(int32_t frags) {
  auto* awards = OptionalServices::ByKey<Awards>(StaticType::Awards);
  auto* profile = OptionalServices::ShooterProfile();
  const AwardParameter* award = awards ? awards->Find(StatisticParameter::Frags) : nullptr;
  // Leaving before paidFrags_ changes keeps it equal to the frags really paid, which OnPhase()
  // relies on to take them back.
  if (!award || !profile || frags == 0) return;
  paidFrags_ += frags;
  // Negative frags subtract: after three paid frags, -3 takes back three awards and has brought
  // paidFrags_ to 0.
  profile->AddExpa(award->experience * frags);
  profile->SetCredits(profile->Credits() + award->credits * frags);
}

void MatchArena::Count(StatisticParameter parameter, float amount) {
  if (phase_ != GamePhase::Game) return;
  Event(Message::StatisticUpdate, StatisticChange{parameter, amount}.Payload());
}

// Phases

void MatchArena::OnPhase(GamePhase phase) {
  // Set before anybody is told, so that listeners who ask for Phase() get the new one.
  phase_ = phase;
  auto* course = As<GameRulesBase>(rules->Processor());
  // From here on the wait is resultTime, so the result is announced with 12 seconds by default,
  // while a wait before the game keeps the rules' own length.
  if (phase == GamePhase::Game) course->waitTime = resultTime;
  const int32_t seconds = phase == GamePhase::Game ? course->gameTime : course->waitTime;
  ExtensionsBase::Reaction(StaticType::UI, Message::GamePhase,
                           {static_cast<int32_t>(phase), phase, static_cast<float>(seconds)});
  Event(Message::GamePhase, {static_cast<int32_t>(phase)});

  if (phase == GamePhase::Result) {
    Pay(-paidFrags_);  // the result pays for the whole match
    Event(Message::Result, {true, Outcome(), ResultContext::CalculatedResult});
    // Leaves here, as the message below would wipe the outcome from the line.
    return NameTheWinner();
  }
  const Params hint{ExtensionMethods::Translate("arena_goal")};
  ExtensionsBase::Reaction(StaticType::UI, Message::BattleInformation,
                           phase == GamePhase::WaitingForStart ? hint : Params{});
}

BattleResult MatchArena::Outcome() {
  auto* teams = OptionalServices::TeamManager();
  int32_t own = 0, best = 0;
  for (const Morvik::Team& team : teams->TeamsInBattle()) {
    // The scores of the other teams all go into best, where the highest stays. Own 5 against 3 and
    // 5 makes a draw, as does a match in which nobody has scored.
    int32_t& score = team.ID() == Team() ? own : best;
    score = std::max(score, team.Score());
  }
  return own > best ? BattleResult::Victory : own < best ? BattleResult::Defeat : BattleResult::Draw;
}

void MatchArena::NameTheWinner() {
  auto* teams = OptionalServices::TeamManager();
  const BattleResult outcome = Outcome();
  // The manager turns the team's result into a line for the player. It has no call for a draw, so
  // that line is sent from here.
  if (outcome == BattleResult::Victory) return teams->Victory(Team());
  if (outcome == BattleResult::Defeat) return teams->Defeat(Team());
  ExtensionsBase::Reaction(StaticType::UI, Message::BattleInformation,
                           {ExtensionMethods::Translate("arena_draw")});
}

void MatchArena::Describe(engine::Type& type) {
  type.Field("rules", &MatchArena::rules);
  type.Field("resultTime", &MatchArena::resultTime);
}
ENGINE_TYPE(MatchArena)

}  // namespace Morvik::Samples
