/*
 * Runs the blows of a unit: the zone's trigger callbacks keep the list of targets, EachStep picks
 * one while no swing is under way, and Attack starts the swing and tells the others. The swing
 * waits for StopAttack, then DoDamage settles it as parried, missed or struck. Strike draws the
 * damage once and sends the result, so the other clients can apply the same numbers through
 * DamageReceive. A new swing needs stopAttack_ true, damageProcessor_ empty and swing_ idle, so
 * whatever ends a swing has to restore them.
 */
#include "projects/skelvane/health/SimpleDamage.h"

#include <algorithm>

#include "combat/health/CollidersProcessor.h"
#include "core/debug/DebugSubject.h"
#include "core/debug/DebugTools.h"
#include "core/helpers/ExtensionMethods.h"
#include "core/services/OptionalServices.h"
#include "core/values/Clamper.h"
#include "data/statistics/StatValueChanger.h"
#include "data/stats/ISettingsContainer.h"
#include "data/stats/SettingName.h"
#include "data/stats/Settings.h"
#include "economy/bonuses/IBonusApplier.h"
#include "economy/bonuses/TimeBonusLogic.h"
#include "engine/content/Layers.h"
#include "engine/maths/Vector3.h"
#include "engine/objects/Type.h"
#include "engine/physics/Collider.h"
#include "engine/physics/Physics.h"
#include "engine/scene/Client.h"
#include "engine/scene/SceneObject.h"
#include "engine/scene/Transform.h"
#include "online/connector/IConnector.h"
#include "online/connector/NetEvent.h"
#include "projects/skelvane/data/abilities/ReferenceAbility.h"
#include "projects/skelvane/network/MatchEvents.h"
#include "units/controllers/IUnitController.h"

namespace Morvik {

namespace {

const std::string club = "items.club";
const std::string woodCutter = "ability.maniac.woodCutter";

// The object of the unit whose hit points these are.
engine::SceneObject* HolderOf(IDamageProcessor* target) {
  const engine::Transform* model = target->Transform()->Parent();
  return model && model->Parent() ? model->Parent()->object : nullptr;
}

// Above 50, strength counts half.
float DamageOfStrength(float strength) {
  // Both halves give 40 at 50, so there is no jump: 80 gives 0.4 * 30 + 40 = 52.
  return strength <= 50 ? 0.8f * strength : 0.4f * (strength - 50) + 40;
}

}  // namespace

void SimpleDamage::WhenStarted() { mask_ = engine::Layers::Mask({"Default", "Door", "Second Floor"}); }

// Its swing has ended with the object, and must not block the next one.
void SimpleDamage::WhenDisabled() {
  if (object->IsActive()) return;
  stopAttack_ = true;
  // A target left here would keep EachStep from striking again. Other clients keep theirs, as
  // DamageReceive falls back on it.
  if (isLocal_) damageProcessor_ = nullptr;
}

// Nobody is told that he has left a zone that is destroyed.
void SimpleDamage::WhenDestroyed() {
  for (IDamageProcessor* target : kept_) {
    if (target) LetGetUp(target);
  }
}

void SimpleDamage::Init() {
  if (!processor) processor = UnitObject()->GetBelow<CollidersProcessor>();
  if (!processor) return;
  // Taken off first, so that a repeated Init does not make one entry count twice.
  processor->onTriggerEnterCallback.RemoveAll(this);
  processor->onTriggerExitCallback.RemoveAll(this);
  processor->onTriggerEnterCallback.Add(this, &SimpleDamage::OnZoneEntered);
  processor->onTriggerExitCallback.Add(this, &SimpleDamage::OnZoneLeft);
}

engine::SceneObject* SimpleDamage::UnitObject() const {
  return transform->Parent() ? transform->Parent()->object : object;
}

IUnitController* SimpleDamage::Unit() {
  // Looked up at first need; a failed search is not remembered, so the next call tries again. Code
  // that reads unit_ directly has to call Unit() first.
  if (!unit_) unit_ = UnitObject()->Get<IUnitController>();
  return unit_;
}

ISettingsContainer* SimpleDamage::SettingsContainer() {
  if (!settingsContainer_) settingsContainer_ = UnitObject()->GetBelow<ISettingsContainer>();
  return settingsContainer_;
}

bool SimpleDamage::HasAbility(const std::string& id) {
  ReferenceAbility* ability = nullptr;
  return Unit() && unit_->AbilityIsAvailable(id, ability);
}

void SimpleDamage::SetIsLocal(bool local) {
  isLocal_ = local;
  if (local) damageProcessor_ = nullptr;
}

void SimpleDamage::SetBlankStrike(bool blank) {
  blankStrike_ = blank;
  DebugTools::Log(this, DebugSubject::DEV2, "Blank strike {0}", blank);
}

void SimpleDamage::OnZoneEntered(engine::Collider* other) {
  if (team_ == 0) return;
  auto* target = other->object->GetAbove<IDamageProcessor>();
  if (!target || HolderOf(target) == UnitObject()) return;
  // While this is off, SimpleHPSystem::Revive makes no progress towards rising, so the victim
  // stays down.
  target->SetCanAutoRespawn(false);
  kept_.emplace_back(target);
  if (std::ranges::any_of(enteredProcessors_, [&](IDamageProcessor* entered) { return entered == target; }))
    return;
  enteredProcessors_.emplace_back(target);
  target->OnDisableEvent().Add(this, &SimpleDamage::Forget);
}

void SimpleDamage::OnZoneLeft(engine::Collider* other) {
  auto* target = other->object->GetAbove<IDamageProcessor>();
  if (!target) return;
  Forget(target);
  // A disabled target leaves enteredProcessors_ through Forget but stays in kept_, so that leaving
  // the zone or WhenDestroyed still lets it get up.
  std::erase_if(kept_, [&](IDamageProcessor* kept) { return !kept || kept == target; });
  LetGetUp(target);
}

void SimpleDamage::LetGetUp(IDamageProcessor* target) {
  // This gives back the leave to rise and nothing more; a caged target, or one dead for good, does
  // not get it.
  if (!target->Imprisoned() && !target->IsDeadComplete()) target->SetCanAutoRespawn(true);
}

void SimpleDamage::Forget(IDamageProcessor* target) {
  target->OnDisableEvent().Remove(this, &SimpleDamage::Forget);
  std::erase_if(enteredProcessors_, [&](IDamageProcessor* entered) { return !entered || entered == target; });
}

bool SimpleDamage::HasClearWayTo(const engine::Vector3& place) const {
  const engine::Vector3 chest = engine::Vector3::Up();
  // Both ends are raised by the up vector, so that the line does not run along the floor. A hit
  // means that the way is blocked.
  return !engine::Physics::CastLine(transform->Position() + chest, place + chest, mask_, false);
}

bool SimpleDamage::CanStrike(IDamageProcessor* target) const {
  return target && !target->IsDead() && HasClearWayTo(target->Transform()->Position());
}

IDamageProcessor* SimpleDamage::FirstInReach() const {
  // The earliest arrival who can be struck wins, not the nearest.
  for (IDamageProcessor* target : enteredProcessors_) {
    if (CanStrike(target)) return target;
  }
  return nullptr;
}

// A bot waits as long as this holds, so whoever stands behind a wall doesn't count.
bool SimpleDamage::InProcess() { return swing_.IsRunning() || FirstInReach(); }

void SimpleDamage::EachStep() {
  // damageProcessor_ stays set until the impact is settled, and stopAttack_ is false during a
  // swing; either one holds back the next blow.
  if (isPaused_ || !stopAttack_ || !isLocal_ || damageProcessor_ || swing_.IsRunning()) return;
  if (IDamageProcessor* target = FirstInReach()) Attack(target);
}

void SimpleDamage::Attack(IDamageProcessor* target) {
  engine::SceneObject* holder = HolderOf(target);
  auto* victim = holder ? holder->Get<IUnitController>() : nullptr;
  // A victim with this ability parries: the flag makes DoDamage skip the damage, while the ability
  // itself is used now, at the start of the swing.
  if (ReferenceAbility* item = nullptr; victim && victim->AbilityIsAvailable(club, item)) {
    SetBlankStrike(true);
    victim->ForceUseAbilityLocal(club);
  }
  AttackReceive(target);
  const AttackEvent attack{.attacker = viewId_, .target = target->ViewID(), .targetId = target->NetId()};
  if (IConnector* connector = OptionalServices::Connector())
    connector->SendNetEventToOthers(NetEvent::Attack, attack.Write());
}

void SimpleDamage::AttackReceive(IDamageProcessor* target) {
  // A new swing cuts off an old one, which then does not reach its impact. Otherwise two would
  // share stopAttack_ and damageProcessor_.
  swing_.Stop();
  approach_.Stop();
  Start(Swing(target), &swing_);
}

Routine SimpleDamage::Swing(Link<IDamageProcessor> target) {
  stopAttack_ = false;
  damageProcessor_ = target;
  onAttackBegin_(target, true);
  Start(Approach(target, 0.75f), &approach_);
  do {
    co_await FrameEnd();
  } while (!stopAttack_);
  approach_.Stop();
  onAttackEnd(target);
  swing_ = {};
  DoDamage();
}

Routine SimpleDamage::Approach(Link<IDamageProcessor> target, float seconds) {
  // With frames of 0.25 seconds, 0.75 seconds raise the event three times. A target that is
  // destroyed ends it early.
  while (seconds > 0 && target) {
    onAttackProcess(target);
    seconds -= engine::Client::Current().clock.Delta();
    co_await FrameEnd();
  }
}

void SimpleDamage::DoDamage() {
  approach_.Stop();
  IDamageProcessor* target = damageProcessor_;
  if (!isLocal_) return;
  // Also when the target has gone: the parry must not be left over for the next one.
  if (blankStrike_) {
    SetBlankStrike(false);
  } else if (!target) {
    return;
  } else if ((target->Transform()->Position() - transform->Position()).Length() > reach) {
    // A target at exactly 3 metres is still hit; at 3.1 the blow misses, and nothing is sent.
    onMiss(target);
  } else {
    Strike(target);
  }
  // Frees EachStep for the next blow. The early return above needs no such step, as its link is
  // already empty.
  damageProcessor_ = nullptr;
}

void SimpleDamage::Strike(IDamageProcessor* target) {
  const float damage = GetDamage(target);
  const bool ignoreArmor = DrawHeadStrike();
  const HitEvent hit{
      .attacker = viewId_, .target = target->ViewID(), .damage = damage, .ignoresArmor = ignoreArmor};
  if (IConnector* connector = OptionalServices::Connector())
    connector->SendNetEventToOthers(NetEvent::Hit, hit.Write());
  DamageReceive(target, damage, ignoreArmor);
  if (!Unit()) return;
  if (target->Wooden() && HasAbility(woodCutter)) unit_->ForceUseAbilityLocal(woodCutter);
  const float left = target->CurrentHP();
  if (left >= 100 && damage >= left) unit_->Fatality();
}

bool SimpleDamage::DrawHeadStrike() {
  ReferenceAbility* ability = nullptr;
  if (!Unit() || !unit_->AbilityIsAvailable("ability.maniac.headStrike", ability) || !ability) return false;
  IBonusApplier* bonuses = unit_->BonusApplier();
  TimeBonusLogic* logic = bonuses ? bonuses->GetLogic(ability->logic, true) : nullptr;
  // A counter of 30 lets the draws 0 to 29 succeed, a counter of 0 none. Without a unit, the
  // ability or its bonus logic there is no head strike.
  return logic && engine::Client::Current().random.Int(0, 100) < logic->Counter();
}

float SimpleDamage::GetDamage(IDamageProcessor* target) {
  const Clamper* range =
      SettingsContainer() ? settingsContainer_->GetSetting(SettingName::Damage) : Clamper::Zero();
  float least = range->min, most = range->max;
  engine::SceneObject* holder = HolderOf(target);
  auto* victim = holder ? holder->GetBelow<IUnitController>() : nullptr;
  // Wood is tested before frailty. A fixed amount is set by making both ends equal, which leaves
  // the draw without effect.
  if (target->Wooden() && HasAbility(woodCutter)) {
    least = most = 500;
  } else if (victim && victim->IsFrail()) {
    DebugTools::Log(this, DebugSubject::DEV2, ExtensionMethods::Color("Frail target", "cyan"));
    least = most = 100;
  }
  const float strength = Unit() ? unit_->GetSettingValue(SettingName::Strength) : 0;
  const auto draw = static_cast<float>(engine::Client::Current().random.Fraction());
  // Strength 60 adds 44: with a range of 10 to 20 and a draw of 0.5 that makes 44 + 10 + 5 = 59,
  // and against a frail target 44 + 100 = 144.
  return DamageOfStrength(strength) + least + draw * (most - least);
}

void SimpleDamage::DamageReceive(IDamageProcessor* target, float damage, bool ignoreArmor) {
  if (!target) target = damageProcessor_;
  if (!target) return;
  // Raised before the hit points change, so listeners still see the old ones.
  onAttackDoDamage(target, ignoreArmor);
  target->ProcessDamage(this, damage, ignoreArmor);
}

void SimpleDamage::Describe(engine::Type& type) {
  type.Field("processor", &SimpleDamage::processor);
  type.Field("statChangerHit", &SimpleDamage::statChangerHit);
  type.Field("statChangerDeath", &SimpleDamage::statChangerDeath);
  type.Field("onAttackEnd", &SimpleDamage::onAttackEnd);
  type.Field("onAttackProcess", &SimpleDamage::onAttackProcess);
  type.Field("onAttackDoDamage", &SimpleDamage::onAttackDoDamage);
  type.Field("onMiss", &SimpleDamage::onMiss);
}
ENGINE_TYPE(SimpleDamage)

}  // namespace Morvik
