// Buffs, the stun, the looks of abilities, traps, and what the hunter's nearness does.
#include <algorithm>
#include <cmath>
#include <utility>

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
#include "projects/skelvane/screens/hud/UIScreenEffect.h"
#include "projects/skelvane/units/UnitControllerSkelvane.h"
#include "units/animation/AnimatorSystemBase.h"
#include "units/controllers/UnitCondition.h"
#include "world/flow/IGameManager.h"

namespace Morvik {

namespace {

const std::string stockholmBuff = "buffs.stockholm";

// One second's change of a prisoner's attachment, 0 to 100. It starts slowly, then leaps and levels off.
float NextStockholm(float value, float whole, bool hunterIsNear) {
  if (!hunterIsNear)
    return whole <= 50 ? std::max(0.0f, value - (whole + 60) / 10) : value - (whole + 20) / 10;
  if (whole <= 9) return value + 2;
  return whole <= 99 ? std::min(100.0f, value + (160 - whole) / 10) : value;
}

const std::vector<Ref<IUnitController>>* UnitsOfTeam(int32_t team) {
  IGameManager* game = OptionalServices::GameManager();
  return game ? game->GetByTeam(team) : nullptr;
}

}  // namespace

// Buffs

bool UnitControllerSkelvane::TryGetBuff(const std::string& id, bool autoCreate, IBuffInfo*& buff) {
  const Ref<SimpleBuff>* known = buffs_.find(id);
  buff = known ? known->Get() : nullptr;
  if (buff || !isMine || !autoCreate) return buff != nullptr;
  const std::string icon = "UI/Icons/Buffs/" + id;
  buff = buffs_.set(id, New<SimpleBuff>(id + ".name", icon, icon + ".border"));
  ExtensionsBase::Reaction(StaticType::UI, Message::BuffActivate, {buff});
  return true;
}

IBuffInfo* UnitControllerSkelvane::ActivateBuff(const std::string& id, bool activate, bool negative) {
  IBuffInfo* buff = nullptr;
  if (!TryGetBuff(id, activate, buff)) return nullptr;
  if (!activate) {
    DebugTools::Log(this, DebugSubject::DEV2, "Buff OFF {0}", id);
    buffs_.erase(id);
    if (const Routine* timer = buffsCoroutines_.find(id)) timer->Stop();
    buffsCoroutines_.erase(id);
  } else if (!buff->Active()) {
    DebugTools::Log(this, DebugSubject::DEV2, "Buff ON {0}", id);
  }
  buff->Activate(activate, negative);
  return buff;
}

void UnitControllerSkelvane::ActivateBuff(const std::string& id, float duration, bool negative,
                                          bool restart) {
  if (!isMine) return;
  if (const Routine* timer = buffsCoroutines_.find(id); timer && timer->IsRunning()) {
    if (!restart) return;
    timer->Stop();
  }
  const Routine timer = Start(BuffCoroutine(id, duration, negative));
  if (timer.IsRunning()) buffsCoroutines_.set(id, timer);
}

Routine UnitControllerSkelvane::BuffCoroutine(std::string id, float duration, bool negative) {
  const Ref<SimpleBuff> buff = As<SimpleBuff>(ActivateBuff(id, true, negative));
  for (float left = duration; left > 0;) {
    co_await NextFrame();
    left -= engine::Client::Current().clock.Delta();
    buff->OnUpdate()(std::max(0.0f, left) / duration);
  }
  ActivateBuff(id, false, negative);
}

// Shows the buff, filled to that share, for as long as the share is above 0.
void UnitControllerSkelvane::ShowBuffLevel(const std::string& id, float level, bool negative) {
  if (level > 0) ActivateBuff(id, true, negative);
  if (const Ref<SimpleBuff>* buff = buffs_.find(id)) (*buff)->OnUpdate()(level);
  if (level <= 0) ActivateBuff(id, false, negative);
}

void UnitControllerSkelvane::DropBuffs() {
  const auto buffs = std::exchange(buffs_, {});
  for (auto [id, buff] : buffs) buff->OnDestroyObject()();
}

// Stun

void UnitControllerSkelvane::Stun(float time) {
  stunCoroutine_.Stop();
  Start(StunCoroutine(time), &stunCoroutine_);
}

Routine UnitControllerSkelvane::StunCoroutine(float time) {
  ResetMovement();
  ResetPursuit();
  AddCondition(UnitCondition::Stun);
  if (IsHunter()) SetStunEffect(true, engine::Client::Current().random.Int(1, 4));
  co_await Seconds(time);
  if (IsHunter()) SetStunEffect(false, 0);
  // Who has fallen meanwhile stays down.
  if (!PlayerHasState(PlayerState::Knocked) && !PlayerHasState(PlayerState::Dead))
    RemoveCondition(UnitCondition::Stun);
}

void UnitControllerSkelvane::SetStunEffect(bool active, int32_t variation) {
  auto* abilities = ExtensionsBase::GetRefs<ReferenceAbilities>(ReferenceType::Abilities);
  ReferenceAbility* stupor = nullptr;
  if (!abilities || !abilities->TryGetReferenceAbility("ability.maniac.stupor", stupor)) return;
  animatorSystem->StunType(variation);
  active ? PlayAbilityEffect(stupor) : StopMyEffect(stupor->logic);
}

// The looks of abilities

void UnitControllerSkelvane::PlayEffect(int32_t id, const std::string& logic) {
  if (id < 0) return;
  Link<engine::Transform> effect = bonusEffects_[logic];
  if (effect) {
    effect->object->SetActive(true);
  } else {
    engine::Transform* head =
        logic == "settings.stupor" ? transform->FindBelow("stun_effect_point") : nullptr;
    effect = Effects()->Play(id, head ? head : transform, true);
    bonusEffects_[logic] = effect;
  }
  if (!effect) return;
  effect->SetLocalPosition(engine::Vector3::Zero());
  effect->SetLocalRotation(engine::Quaternion::Identity());
}

void UnitControllerSkelvane::StopEffect(const std::string& logic) {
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
  alertPosition_->SetTriggerAlways(reveal);
  reveal ? alertPosition_->Alert(0, 0) : alertPosition_->AlertStop();
}

// Traps

void UnitControllerSkelvane::TrapEffect(TrapLogicType type, bool on, ISettingsContainer* settings) {
  if (IsDestroyed() || (!on && !trapsEffects_.contains(type))) return;
  const int32_t traps = trapsEffects_[type] += on ? 1 : -1;
  if (traps != (on ? 1 : 0)) return;
  if (!on) trapsEffects_.erase(type);
  const SettingName lingering = type == TrapLogicType::Smell ? SettingName::Duration : SettingName::TimeOut;
  ScheduleTrapSwitch({type, on, settings->GetSetting(SettingName::Slow)->current},
                     settings->GetSetting(on ? SettingName::TimeIn : lingering)->current);
}

// A switch and the opposite one that still waits cancel each other.
void UnitControllerSkelvane::ScheduleTrapSwitch(TrapSwitch change, float delay) {
  auto& same = change.on ? trapsEffectsCoroutinesIn_ : trapsEffectsCoroutinesOut_;
  auto& opposite = change.on ? trapsEffectsCoroutinesOut_ : trapsEffectsCoroutinesIn_;
  if (const Routine& waiting = opposite[change.type]; waiting.IsRunning()) return waiting.Stop();
  same[change.type] = Start(TrapCoroutine(change, delay));
}

Routine UnitControllerSkelvane::TrapCoroutine(TrapSwitch change, float delay) {
  co_await Seconds(delay);
  ApplyTrapSwitch(change);
}

void UnitControllerSkelvane::ApplyTrapSwitch(const TrapSwitch& change) {
  constexpr engine::Color bile{0, 0.29411766f, 0.015686275f, 1};
  switch (change.type) {
    case TrapLogicType::Slow:
      totalSpeedMultiplier = change.on ? change.slow : 1;
      return;
    case TrapLogicType::Smell:
      ActivateBuff("buffs.ambre", change.on, true);
      return SetTrailTrapCoeff(change.on ? 2 : 1);
    case TrapLogicType::FullScreenEffect:
      if (!isMine) return;
      if (change.on)
        return ExtensionsBase::Reaction(StaticType::UI, Message::FullScreenEffect,
                                        {UIScreenEffect::ColoredBorder, bile});
      return ExtensionsBase::Reaction(StaticType::UI, Message::FullScreenEffectOff,
                                      {UIScreenEffect::ColoredBorder});
    case TrapLogicType::Cough:
      return SetCough(change.on);
    default:
      return;
  }
}

void UnitControllerSkelvane::StopTraps() {
  for (auto [type, waiting] : trapsEffectsCoroutinesIn_) waiting.Stop();
  for (auto [type, waiting] : trapsEffectsCoroutinesOut_) waiting.Stop();
}

void UnitControllerSkelvane::TrapEffectOwner(TrapLogicType type, bool) {
  if (type != TrapLogicType::MGStack) return;
  BonusApplier()->IncrementCounter(LogicId::ambre, 1);
  // Also while it is not available, which is when the cooldown matters.
  ReferenceAbility* vomit = nullptr;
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
    IUnitController* hunter = PlayerHasState(PlayerState::Imprisoned) ? ClosestHunter() : nullptr;
    const engine::Vector3 way =
        hunter ? hunter->Transform()->Position() - transform->Position() : engine::Vector3{};
    const bool isNear = hunter && std::abs(way.y) <= floorHeight && way.Length() < range;
    value = NextStockholm(value, std::trunc(stockholm->current), isNear);
    stockholm->Set(value);
    ShowBuffLevel(stockholmBuff, value / 100, false);
  }
}

Routine UnitControllerSkelvane::StockholmManiacCoroutine() {
  while (!UnitsOfTeam(HuntTeams::survivors)) co_await Seconds(0.1f);
  while (UnitsOfTeam(HuntTeams::survivors)) {
    float highest = 0;
    for (IUnitController* survivor : *UnitsOfTeam(HuntTeams::survivors)) {
      if (ISettingsContainer* stats = survivor ? survivor->SettingsContainer() : nullptr)
        highest = std::max(highest, stats->GetSetting(SettingName::Stockholm)->current);
    }
    ShowBuffLevel(stockholmBuff, highest / 100, true);
    co_await Seconds(1);
  }
}

// The hunter growls when he closes in on somebody.
Routine UnitControllerSkelvane::CheckEnemiesCoroutine() {
  constexpr float close = 6, farAway = 1000;  // metres
  for (float before = farAway;;) {
    co_await Seconds(1);
    const auto* enemies = UnitsOfTeam(HuntTeams::survivors);
    if (!enemies || enemies->empty()) continue;
    float nearest = farAway;
    for (IUnitController* enemy : *enemies) {
      if (enemy)
        nearest = std::min(nearest, enemy->Transform()->Position().DistanceTo(transform->Position()));
    }
    if (nearest < close && before >= close) PlaySound("voice,coming");
    before = nearest;
  }
}

}  // namespace Morvik
