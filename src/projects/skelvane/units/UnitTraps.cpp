/*
 * Turns steps into and out of traps into delayed effects on the unit. Touch counts the traps of
 * each type and passes on just the first step in and the last step out. Schedule lets that switch
 * wait in a routine, in one map for entering and another for leaving, and Apply finally changes
 * the unit's speed, buffs, trail, cough or screen.
 */
#include "projects/skelvane/units/UnitTraps.h"

#include "core/messages/Message.h"
#include "core/services/ExtensionsBase.h"
#include "core/values/Clamper.h"
#include "data/stats/ISettingsContainer.h"
#include "data/stats/SettingName.h"
#include "engine/maths/Color.h"
#include "projects/skelvane/map/traps/TrapLogicType.h"
#include "projects/skelvane/screens/hud/UIScreenEffect.h"
#include "projects/skelvane/units/UnitControllerSkelvane.h"

namespace Morvik {

UnitTraps::UnitTraps(UnitControllerSkelvane* unit) : unit_(unit) {}

void UnitTraps::Touch(TrapLogicType type, bool on, ISettingsContainer* settings) {
  // A step out without a step in is dropped, so the count can't fall below zero.
  if (!on && !trapsEffects_.contains(type)) return;
  const int32_t traps = trapsEffects_[type] += on ? 1 : -1;
  // Two overlapping traps count 1, 2, 1, 0: the first 1 switches the effect on, the 0 switches it
  // off, and the steps between do nothing.
  if (traps != (on ? 1 : 0)) return;
  if (!on) trapsEffects_.erase(type);
  const SettingName lingering = type == TrapLogicType::Smell ? SettingName::Duration : SettingName::TimeOut;
  Schedule({type, on, settings->GetSetting(SettingName::Slow)->current},
           settings->GetSetting(on ? SettingName::TimeIn : lingering)->current);
}

// A switch and the opposite one that still waits cancel each other.
void UnitTraps::Schedule(TrapSwitch change, float delay) {
  auto& same = change.on ? trapsEffectsCoroutinesIn_ : trapsEffectsCoroutinesOut_;
  auto& opposite = change.on ? trapsEffectsCoroutinesOut_ : trapsEffectsCoroutinesIn_;
  // With a TimeIn of 1 second, leaving after 0.4 stops the waiting entry. The exit isn't scheduled
  // either, as there is no effect to end.
  if (const Routine& waiting = opposite[change.type]; waiting.IsRunning()) return waiting.Stop();
  same[change.type] = unit_->Start(TrapCoroutine(change, delay));
}

Routine UnitTraps::TrapCoroutine(TrapSwitch change, float delay) {
  co_await Seconds(delay);
  Apply(change);
}

void UnitTraps::Apply(const TrapSwitch& change) {
  constexpr engine::Color bile{0, 0.29411766f, 0.015686275f, 1};
  switch (change.type) {
    case TrapLogicType::Slow:
      // Takes effect when SpeedCoeffParameters is next called.
      unit_->speed.totalSpeedMultiplier = change.on ? change.slow : 1;
      return;
    case TrapLogicType::Smell:
      unit_->buffs.ActivateBuff("buffs.ambre", change.on, true);
      return unit_->SetTrailTrapCoeff(change.on ? 2 : 1);
    case TrapLogicType::FullScreenEffect:
      if (!unit_->IsMine()) return;
      if (change.on)
        return ExtensionsBase::Reaction(StaticType::UI, Message::FullScreenEffect,
                                        {UIScreenEffect::ColoredBorder, bile});
      return ExtensionsBase::Reaction(StaticType::UI, Message::FullScreenEffectOff,
                                      {UIScreenEffect::ColoredBorder});
    case TrapLogicType::Cough:
      return unit_->SetCough(change.on);
    default:
      return;
  }
}

// Effects that already act, and the counts, stay as they are.
void UnitTraps::Stop() {
  for (auto [type, waiting] : trapsEffectsCoroutinesIn_) waiting.Stop();
  for (auto [type, waiting] : trapsEffectsCoroutinesOut_) waiting.Stop();
}

}  // namespace Morvik
