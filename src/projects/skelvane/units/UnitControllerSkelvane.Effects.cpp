// The stun, the looks of abilities, traps, and what the hunter's nearness does.
#include <algorithm>
#include <cmath>

#include "combat/alerts/IAlertPoint.h"
#include "combat/impacts/SimpleBuff.h"
#include "core/debug/DebugTools.h"
#include "core/messages/Message.h"
#include "core/services/ExtensionsBase.h"
#include "core/services/OptionalServices.h"
#include "core/values/Clamper.h"
#include "data/stats/ISettingsContainer.h"
#include "data/stats/SettingName.h"
#include "data/stats/Settings.h"
#include "economy/bonuses/IBonusApplier.h"
#include "economy/bonuses/TimeBonusLogic.h"
#include "engine/maths/Color.h"
#include "engine/scene/SceneObject.h"
#include "media/effects/IEffects.h"
#include "online/connector/IConnector.h"
#include "online/connector/NetEvent.h"
#include "projects/skelvane/abilities/AbilityIds.h"
#include "projects/skelvane/data/abilities/ReferenceAbility.h"
#include "projects/skelvane/map/traps/TrapLogicType.h"
#include "projects/skelvane/match/HuntTeams.h"
#include "projects/skelvane/units/UnitControllerSkelvane.h"
#include "units/animation/AnimatorSystemBase.h"
#include "units/controllers/UnitCondition.h"
#include "world/flow/IGameManager.h"

namespace Morvik {

namespace {

// Runs what happens to a unit over time: the stun, looped ability effects, traps, a prisoner's
// attachment to a hunter nearby, and the hunter's growl. The timed parts are coroutines that wait,
// look at the units again and write the outcome to stats, buffs or sounds. Effects are kept by
// their logic name, so that a later stop finds what an earlier play began, and the local copy
// passes both on to the others. The attachment is computed on the prisoner and read from the
// survivors' stats for the hunter's own display.
const std::string stockholmBuff = "buffs.stockholm";

// One second's change of a prisoner's attachment, 0 to 100. It starts slowly, then leaps and levels off.
float NextStockholm(float value, float whole, bool hunterIsNear) {
  // Far from the hunter, 80 loses (80 + 20) / 10 = 10 in a second and 40 loses (40 + 60) / 10 =
  // 10. Only the lower branch needs the floor: at 5 the loss of 6.5 would go below zero.
  if (!hunterIsNear)
    return whole <= 50 ? std::max(0.0f, value - (whole + 60) / 10) : value - (whole + 20) / 10;
  // From 0 it takes five steps of 2 to reach 10; the next step adds (160 - 10) / 10 = 15 and gives
  // 25, then 13.5 gives 38.5.
  if (whole <= 9) return value + 2;
  return whole <= 99 ? std::min(100.0f, value + (160 - whole) / 10) : value;
}

const std::vector<Ref<IUnitController>>* UnitsOfTeam(int32_t team) {
  IGameManager* game = OptionalServices::GameManager();
  return game ? game->GetByTeam(team) : nullptr;
}

}  // namespace

// Stun

void UnitControllerSkelvane::Stun(float time) {
  // A new stun replaces the old one. Were the old coroutine left running, it would remove the
  // condition at its own, earlier end.
  stunCoroutine_.Stop();
  Start(StunCoroutine(time), &stunCoroutine_);
}

Routine UnitControllerSkelvane::StunCoroutine(float time) {
  // The axis and the gathered pursuit speed are cleared first, so that he does not go on with them
  // once the stun is over.
  ResetMovement();
  speed.ResetPursuit();
  AddCondition(UnitCondition::Stun);
  if (IsHunter()) SetStunEffect(true, engine::Client::Current().random.Int(1, 4));
  if (IsHunter()) buffs.ActivateBuff("buffs.stun", time, true, true);
  co_await Seconds(time);
  if (IsHunter()) SetStunEffect(false, 0);
  // Who has fallen meanwhile stays down.
  if (!PlayerHasState(PlayerState::Knocked) && !PlayerHasState(PlayerState::Dead))
    RemoveCondition(UnitCondition::Stun);
}

void UnitControllerSkelvane::SetStunEffect(bool active, int32_t variation) {
  auto* abilities = ExtensionsBase::GetRefs<ReferenceAbilities>(ReferenceType::Abilities);
  ReferenceAbility* stupor = nullptr;
  // Without the ability's data neither the animation nor the effect is touched.
  if (!abilities || !abilities->TryGetReferenceAbility("ability.maniac.stupor", stupor)) return;
  animatorSystem->StunType(variation);
  active ? PlayAbilityEffect(stupor) : StopMyEffect(stupor->logic);
}

// The looks of abilities

void UnitControllerSkelvane::PlayEffect(int32_t id, const std::string& logic) {
  if (id < 0) return;
  // One effect is kept for each logic name and only switched on and off, so repeated plays do not
  // pile up copies.
  Link<engine::Transform> effect = bonusEffects_[logic];
  if (effect) {
    effect->object->SetActive(true);
  } else {
    // Only the stupor effect looks for the point at the head; the others, and a model without that
    // point, use the unit's root.
    engine::Transform* head =
        logic == "settings.stupor" ? transform->FindBelow("stun_effect_point") : nullptr;
    effect = Effects()->Play(id, head ? head : transform, true);
    bonusEffects_[logic] = effect;
  }
  // Play may have brought nothing. The empty link stays in the map, and the next call tries again.
  if (!effect) return;
  effect->SetLocalPosition(engine::Vector3::Zero());
  effect->SetLocalRotation(engine::Quaternion::Identity());
}

void UnitControllerSkelvane::StopEffect(const std::string& logic) {
  // Looks up with find, as the index operator used in PlayEffect would add an entry for an effect
  // that was never played.
  const Link<engine::Transform>* effect = bonusEffects_.find(logic);
  if (effect && *effect) (*effect)->object->SetActive(false);
}

void UnitControllerSkelvane::PlayMyEffect(int32_t id, const std::string& logic) {
  PlayEffect(id, logic);
  TellEffect({ViewID(), id, logic, true});
}

void UnitControllerSkelvane::StopMyEffect(const std::string& logic) {
  StopEffect(logic);
  TellEffect({ViewID(), logic, false});
}

// Every copy plays the effect, but the others take news about a unit from its host only.
void UnitControllerSkelvane::TellEffect(const Params& payload) {
  if (IConnector* connector = IsLocal() ? OptionalServices::Connector() : nullptr)
    connector->SendNetEventToOthers(NetEvent::Effect, payload);
}

void UnitControllerSkelvane::PlayAbilityEffect(ReferenceAbility* ability) {
  PlayMyEffect(ability->effectId, ability->logic);
}

void UnitControllerSkelvane::RevealPosition(bool reveal) {
  if (!alertPosition_) return;
  // The permanent trigger and the alert itself are switched together; both have to be undone to
  // hide him again.
  alertPosition_->SetTriggerAlways(reveal);
  reveal ? alertPosition_->Alert(0, 0) : alertPosition_->AlertStop();
}

// Traps

void UnitControllerSkelvane::TrapEffect(TrapLogicType type, bool on, ISettingsContainer* settings) {
  if (!IsDestroyed()) traps.Touch(type, on, settings);
}

void UnitControllerSkelvane::TrapEffectOwner(TrapLogicType type, bool) {
  if (type != TrapLogicType::MGStack) return;
  BonusApplier()->IncrementCounter(LogicId::ambre, 1);
  // Also while it is not available, which is when the cooldown matters.
  ReferenceAbility* vomit = nullptr;
  // Called for what it puts into `vomit`; the answer itself is not needed.
  AbilityIsAvailable(AbilityId::vomit, vomit);
  if (TimeBonusLogic* logic = vomit ? BonusApplier()->GetLogic(vomit->logic, true) : nullptr)
    logic->FastenCooldown(vomit->Settings()->Get(SettingName::Reduction)->current);
}

// A hunter who camps by a cage makes the prisoner attached to him, which slows the drain of the prisoner's
// life.

Routine UnitControllerSkelvane::StockholmCoroutine() {
  constexpr float range = 12, floorHeight = 2;  // metres
  const Ref<Clamper> stockholm = SettingsContainer()->GetSetting(SettingName::Stockholm);
  gradeSettings->Get(SettingName::Stockholm)->current = 0;
  for (float value = 0;;) {
    co_await Seconds(1);
    // Outside the cage there is no hunter to look for, so the loop goes on and the value sinks.
    IUnitController* hunter = PlayerHasState(PlayerState::Imprisoned) ? ClosestHunter() : nullptr;
    const engine::Vector3 way =
        hunter ? hunter->Transform()->Position() - transform->Position() : engine::Vector3{};
    // Height is tested apart from distance: a hunter 3 metres above and 4 to the side is only 5
    // away, yet on another floor, and does not count.
    const bool isNear = hunter && std::abs(way.y) <= floorHeight && way.Length() < range;
    // The step is chosen by the whole part of the stat, while the fraction is kept in `value`:
    // 38.5 is reckoned as 38 and grows by 12.2 to 50.7.
    value = NextStockholm(value, std::trunc(stockholm->current), isNear);
    stockholm->Set(value);
    buffs.ShowLevel(stockholmBuff, value / 100, false);
  }
}

Routine UnitControllerSkelvane::StockholmManiacCoroutine() {
  while (!UnitsOfTeam(HuntTeams::survivors)) co_await Seconds(0.1f);
  // The list is fetched anew after each wait, because the game manager or the team may be gone by
  // then; that also ends the loop.
  while (UnitsOfTeam(HuntTeams::survivors)) {
    // The hunter is shown the strongest attachment among the survivors, not a sum: 20 and 70 give
    // a level of 0.7.
    float highest = 0;
    for (IUnitController* survivor : *UnitsOfTeam(HuntTeams::survivors)) {
      if (ISettingsContainer* stats = survivor ? survivor->SettingsContainer() : nullptr)
        highest = std::max(highest, stats->GetSetting(SettingName::Stockholm)->current);
    }
    buffs.ShowLevel(stockholmBuff, highest / 100, true);
    co_await Seconds(1);
  }
}

// The hunter growls when he closes in on somebody.
Routine UnitControllerSkelvane::CheckEnemiesCoroutine() {
  constexpr float close = 6, farAway = 1000;  // metres
  for (float before = farAway;;) {
    co_await Seconds(1);
    const auto* enemies = UnitsOfTeam(HuntTeams::survivors);
    // `before` is left as it was, so an empty list does not count as the survivors having moved
    // away.
    if (!enemies || enemies->empty()) continue;
    float nearest = farAway;
    for (IUnitController* enemy : *enemies) {
      if (enemy)
        nearest = std::min(nearest, enemy->Transform()->Position().DistanceTo(transform->Position()));
    }
    // Only the crossing counts: from 8 metres to 5 he growls, and at 5 again he is silent until
    // the nearest has been at 6 or more. Since `before` starts at 1000, somebody close at the
    // first look sets it off too.
    if (nearest < close && before >= close) PlaySound("voice,coming");
    before = nearest;
  }
}

}  // namespace Morvik
