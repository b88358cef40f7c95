/*
 * Applies hits to a stat set and runs what follows: ProcessDamage spends armour or hit points,
 * Death hands the fall to the registry, and DeathReceive marks it and starts Revive. That routine
 * goes on frame by frame until the victim rises, through RespawnHost, or its life has drained,
 * through DeathComplete. Progress and drain move only where IsLocal holds; the other copies wait
 * for RespawnLocal or a new life value. The net id has to be set before WhenStarted, because the
 * registry files by it.
 */
#include "projects/skelvane/health/SimpleHPSystem.h"

#include <algorithm>
#include <cmath>
#include <utility>

#include "combat/health/IDamageActor.h"
#include "combat/health/IHPSystemDispatcher.h"
#include "core/debug/DebugSubject.h"
#include "core/debug/DebugTools.h"
#include "core/services/ExtensionsBase.h"
#include "core/services/OptionalServices.h"
#include "core/values/Clamper.h"
#include "data/references/ReferenceType.h"
#include "data/statistics/StatValueChanger.h"
#include "data/stats/ISettingsContainer.h"
#include "data/stats/SettingName.h"
#include "economy/quests/ITaskDispatcher.h"
#include "economy/resources/DataResource.h"
#include "engine/objects/NotImplemented.h"
#include "engine/objects/Type.h"
#include "engine/scene/Client.h"
#include "engine/scene/SceneObject.h"
#include "engine/scene/Transform.h"
#include "online/connector/IConnector.h"
#include "online/connector/NetEvent.h"
#include "online/players/IPlayer.h"
#include "projects/skelvane/data/abilities/ReferenceAbility.h"
#include "projects/skelvane/map/doors/SimpleCrashSystem.h"
#include "units/controllers/IAbilitiesController.h"
#include "units/controllers/IUnitController.h"
#include "units/controllers/PlayerState.h"
#include "world/flow/IGameManager.h"

namespace Morvik {

namespace {

void CountTask(const std::string& id) {
  if (ITaskDispatcher* tasks = OptionalServices::TaskDispatcher()) tasks->Increment(id, 1);
}

// Counts the task when its deed was done before within so many seconds, and notes the time. That is saved
// with the player's data: one that is later than now is of an earlier run.
void CountIfRepeated(const std::string& task, std::string_view timerId, double seconds) {
  auto* timer = ExtensionsBase::GetData<DataResource>(ReferenceType::Resources, timerId);
  if (!timer) return;
  const double now = engine::Client::Current().clock.NowExact();
  const double last = timer->Value();
  // A note at 10 and a deed at 12.5 are 2.5 seconds apart, which counts within 3. The time is
  // noted afterwards either way, so three deeds in quick succession count twice.
  if (last > 0 && last <= now && now - last <= seconds) CountTask(task);
  timer->Set(now);
}

bool AnotherSurvivorIsDead() {
  IGameManager* game = OptionalServices::GameManager();
  // Team 0 holds the survivors. Without a game manager the answer is no.
  const auto* survivors = game ? game->GetByTeam(0) : nullptr;
  return survivors && std::ranges::any_of(*survivors, [](IUnitController* unit) {
           return unit && !unit->IsMine() && unit->Player() && unit->Player()->State() == PlayerState::Dead;
         });
}

}  // namespace

void SimpleHPSystem::WhenStarted() {
  if (engine::SceneObject* root = Grandparent()) unit_ = root->GetBelow<IUnitController>();
  if (IHPSystemDispatcher* registry = OptionalServices::HPSystemDispatcher()) registry->AddHPSystem(this);
}

// SimpleDamage subscribes to this, to drop a target that vanishes without leaving its zone.
void SimpleHPSystem::WhenDisabled() { onDisableEvent(this); }

void SimpleHPSystem::WhenDestroyed() {
  if (IHPSystemDispatcher* registry = OptionalServices::HPSystemDispatcher()) registry->RemoveHPSystem(this);
}

void SimpleHPSystem::Unsupported(const char* member) {
  throw engine::NotImplemented(std::string("SimpleHPSystem::") + member);
}

engine::SceneObject* SimpleHPSystem::Grandparent() const {
  const engine::Transform* parent = transform->Parent();
  return parent && parent->Parent() ? parent->Parent()->object : nullptr;
}

ISettingsContainer* SimpleHPSystem::SettingsContainer() {
  if (!settingsContainer_ && transform->Parent())
    settingsContainer_ = transform->Parent()->object->GetBelow<ISettingsContainer>(true);
  return settingsContainer_;
}

Clamper* SimpleHPSystem::Stat(SettingName stat) {
  return SettingsContainer() ? settingsContainer_->GetSetting(stat) : Clamper::Zero();
}

float SimpleHPSystem::UnitValue(SettingName stat) { return unit_ ? unit_->GetSettingValue(stat) : 0; }

void SimpleHPSystem::SetOwner(IUnitController* owner) { owner_ = owner; }

void SimpleHPSystem::SetAbilities(IAbilitiesController* abilities) { abilities_ = abilities; }

bool SimpleHPSystem::HasActor() { return unit_ != nullptr; }

bool SimpleHPSystem::IsLocal() {
  if (!unitActor_ && Grandparent()) {
    for (IActor* actor : Grandparent()->GetAllBelow<IActor>()) {
      // This class is an actor itself: picking one of its kind could make IsLocal ask itself
      // without end. An object with no other actor counts as not local.
      if (!unitActor_ && !As<SimpleHPSystem>(actor)) unitActor_ = actor;
    }
  }
  return unitActor_ && unitActor_->IsLocal();
}

bool SimpleHPSystem::Wooden() {
  auto* crash = transform->Parent() ? transform->Parent()->object->GetBelow<SimpleCrashSystem>() : nullptr;
  return crash && crash->isWooden;
}

bool SimpleHPSystem::IsAtFullHealth() { return Stat(SettingName::HP)->Percent() >= 1; }

float SimpleHPSystem::CurrentHP() { return Stat(SettingName::HP)->current; }

void SimpleHPSystem::SendHP() { onChangeHPCallback(Stat(SettingName::HP)); }

void SimpleHPSystem::ForceHP(float percent) {
  Clamper* hp = Stat(SettingName::HP);
  hp->SetByPercent(percent);
  // The flag follows the number, without the death events or Revive; RespawnLocal relies on this
  // to stand the victim up again.
  isDead_ = percent <= 0;
  onAnyChangeHPCallback(hp);
}

void SimpleHPSystem::ForceHPDelta(float delta) {
  Clamper* hp = Stat(SettingName::HP);
  hp->Set(hp->current + delta);
  isDead_ = hp->Percent() <= 0;
  onAnyChangeHPCallback(hp);
}

void SimpleHPSystem::ProcessDamage(IDamageActor* performer, float delta, bool ignoreArmor) {
  // A NaN, once subtracted, would spoil the hit points for later hits too.
  if (!std::isfinite(delta))
    return DebugTools::Warning(this, DebugSubject::DEV2, "A hit of {0} is ignored", delta);
  // One charge absorbs one hit of whatever size: with 2 left, two hits take nothing and the third
  // hurts. A hit that ignores armour leaves the charges alone. An absorbed hit is still credited.
  if (immuneToHit > 0 && !ignoreArmor) {
    immuneToHit--;
    DebugTools::Log(this, DebugSubject::DEV2, "ImmuneToHit; {0} left", immuneToHit);
    onImmuneHitCallback();
    return Credit(performer, statHit);
  }

  Clamper* hp = Stat(SettingName::HP);
  // Clamping loses this number, and CountOwnKnockDown needs the points from before the blow.
  const float before = hp->current;
  hp->current -= delta;
  hp->Clamp();
  if (hp->Minimum()) {
    Death(performer);
    if (performer && performer->IsMine()) CountOwnKnockDown(before);
  } else {
    onChangeHPCallback(hp);
    onChangeHPPercentCallback(hp->Percent());
    if (performer) CountWound(performer);
  }
  onAnyChangeHPCallback(hp);
}

void SimpleHPSystem::Credit(IDamageActor* performer, StatValueChanger* stat) {
  if (performer && stat) stat->Increment(performer->PlayerId(), 1);
}

void SimpleHPSystem::CountWound(IDamageActor* performer) {
  Credit(performer, statHit);
  if (performer->IsMine() && !Wooden() && unit_) {
    CountTask("tasks.wound");
  } else if (isMine_) {
    CountTask("tasks.getWounded");
  }
}

void SimpleHPSystem::CountOwnKnockDown(float hpBefore) {
  if (Wooden()) {
    CountIfRepeated("tasks.2doors5seconds", "resources.tasks.2doors5secondsTimer", 3);
    if (hpBefore > 100) CountTask("tasks.sturdyBarricades");
  } else if (unit_) {
    CountIfRepeated("tasks.2survivorsInTime", "resources.tasks.2survivorsInTimeTimer", 30);
    if (std::ranges::count(unit_->AbilitiesEffects(), "settings.frighten")) CountTask("tasks.killInfected");
  }
}

void SimpleHPSystem::Death(IDamageActor* performer) {
  // In HPSystemContainer, with an actor and a net id, this passes only on the client that runs the
  // actor. Elsewhere the hit points are already at their minimum, but IsDead stays false until the
  // message arrives.
  if (IHPSystemDispatcher* registry = OptionalServices::HPSystemDispatcher())
    return registry->Destroy(performer, this);
  DeathReceive(performer);
}

void SimpleHPSystem::DeathReceive(IDamageActor* performer) {
  // A fall can be reported more than once, while its events and credits must come once. The flag
  // is set before the events, so listeners find it dead.
  if (isDead_) return;
  isDead_ = true;
  OnStruckDown(performer);
  onDeathCallback();
  // Objects end here: no rising, no task and no credit.
  if (!isResp) return;
  if (!revive_) Start(Revive(performer), &revive_);
  if (performer && performer->IsMine()) CountTask("tasks.knockdowns");
  // ProcessDamage leaves out the hit credit when the blow brings the points to their minimum, so
  // it is made up for here.
  Credit(performer, statHit);
  Credit(performer, statKnockDown);
}

Routine SimpleHPSystem::Revive(Link<IDamageActor> performer) {
  const Ref<Clamper> progress = Stat(SettingName::Reduction);
  const Ref<Clamper> life = Stat(SettingName::Life);
  progress->Reset();
  while (!progress->Peaked()) {
    const float seconds = engine::Client::Current().clock.Delta();
    // Fortitude 0 gives 1 a second, 70 gives 2. While rising is not allowed the progress halts,
    // but it is not reset.
    if (canAutoRespawn_ && IsLocal())
      progress->current += seconds * (UnitValue(SettingName::Fortitude) / 70 + 1);
    if (lifeLeak_) {
      // The other copies are sent the life of this one.
      if (IsLocal()) life->current -= seconds * DrainPerSecond();
      onChangeArmorCallback(life);
      if (life->current <= 0) {
        isDeadComplete_ = true;
        DeathComplete(performer);
        co_return;
      }
    }
    co_await FrameEnd();
  }
  // Emptied first, as RespawnLocal stops whatever revive_ holds, and that would be this very
  // routine.
  revive_ = {};
  if (IsLocal()) RespawnHost(true);
}

float SimpleHPSystem::DrainPerSecond() {
  // With Patience 2, Vitality 100 and Stockholm 50 the drain is 2 / 2 * 0.5 = 0.5 a second;
  // Stockholm 100 stops it.
  const float resistance = Stat(SettingName::Stockholm)->current / 100;
  return Stat(SettingName::Patience)->current / (UnitValue(SettingName::Vitality) / 100 + 1) *
         (1 - resistance);
}

void SimpleHPSystem::RespawnHost(bool automatic) {
  RespawnLocal(automatic);
  if (IConnector* connector = OptionalServices::Connector())
    connector->SendNetEventToOthers(NetEvent::Respawn, {viewId_, automatic});
}

void SimpleHPSystem::RespawnLocal(bool automatic) {
  // The handle is taken out before it is stopped, which leaves revive_ empty, so that DeathReceive
  // can start a new one at the next fall.
  std::exchange(revive_, {}).Stop();
  lifeLeak_ = imprisoned_ = false;
  // The share is above zero, so ForceHP also clears isDead_. It raises just the general event,
  // hence SendHP after it.
  ForceHP(0.1f);
  SendHP();
  onRespawnCallback(automatic);
}

void SimpleHPSystem::ChangeLifeOnImprisoned(float cageDamageExtra) {
  float decrement = lifeDecrement;
  ReferenceAbility* vitality = nullptr;
  if (unit_ && unit_->AbilityIsAvailable("ability.survivor.vitality", vitality) && vitality)
    decrement = vitality->Settings()->Get(SettingName::Life)->current;
  Clamper* life = Stat(SettingName::Life);
  // Full life marks the first time in the cage, which costs the extra alone. On a range of 0 to
  // 100, with an extra of 0.1 and a decrement of 0.25, the first time takes 10 and a later one 35.
  life->current -= life->GetPercent(life->Peaked() ? cageDamageExtra : decrement + cageDamageExtra);
}

void SimpleHPSystem::ChangeLife(float delta) {
  Clamper* life = Stat(SettingName::Life);
  // Bringing life to zero here ends nothing by itself; Revive notices it in its next draining
  // frame.
  life->current += life->GetPercent(delta);
}

void SimpleHPSystem::DeathComplete(IDamageActor*) {
  onDeathCompleteCallback();
  if (isMine_ && !AnotherSurvivorIsDead()) CountTask("tasks.dieFirst");
  onComplete({Ref<IActor>(this)});
}

void SimpleHPSystem::SuddenDeath() {
  // Raises the same two events as DeathComplete, but does not count the task for dying first.
  onDeathCompleteCallback();
  onComplete({Ref<IActor>(this)});
}

void SimpleHPSystem::Describe(engine::Type& type) {
  type.Field("onDeathCallback", &SimpleHPSystem::onDeathCallback);
  type.Field("onDeathCompleteCallback", &SimpleHPSystem::onDeathCompleteCallback);
  type.Field("onImprisonedCallback", &SimpleHPSystem::onImprisonedCallback);
  type.Field("onRespawnCallback", &SimpleHPSystem::onRespawnCallback);
  type.Field("onChangeHPCallback", &SimpleHPSystem::onChangeHPCallback);
  type.Field("onImmuneHitCallback", &SimpleHPSystem::onImmuneHitCallback);
  type.Field("onAnyChangeHPCallback", &SimpleHPSystem::onAnyChangeHPCallback);
  type.Field("onChangeHPPercentCallback", &SimpleHPSystem::onChangeHPPercentCallback);
  type.Field("onChangeArmorCallback", &SimpleHPSystem::onChangeArmorCallback);
  type.Field("onDisableEvent", &SimpleHPSystem::onDisableEvent);
  type.Field("onComplete", &SimpleHPSystem::onComplete);
  type.Field("onFail", &SimpleHPSystem::onFail);
  type.Field("onStart", &SimpleHPSystem::onStart);
  type.Field("onStop", &SimpleHPSystem::onStop);
  type.Field("isResp", &SimpleHPSystem::isResp);
  type.Field("statHit", &SimpleHPSystem::statHit);
  type.Field("statKnockDown", &SimpleHPSystem::statKnockDown);
  type.Field("lifeDecrement", &SimpleHPSystem::lifeDecrement);
  type.Field("immuneToHit", &SimpleHPSystem::immuneToHit);
  type.Field("name", &SimpleHPSystem::name);
  // Registered although it is private: HPSystemContainer::InitSystems gives the id out for
  // authors, and AddHPSystem needs it at the start.
  type.Field("netId", &SimpleHPSystem::netId_);
}
ENGINE_TYPE(SimpleHPSystem)

}  // namespace Morvik
