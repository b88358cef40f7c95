/*
 * Draws at intervals whether a noise is heard and, if so, raises the alert through the dispatcher.
 * Live runs the cycle: Check decides, Alert hands over to the dispatcher, and the answer comes
 * back through AlertReceive, which raises the events for listeners. Derived alerts narrow Check or
 * block Alert, and their own WhenStarted has to call the one here, or they neither register nor
 * draw.
 */
#include "projects/skelvane/alerts/SimpleAlert.h"

#include "combat/alerts/IAlertsDispatcher.h"
#include "combat/interaction/IActor.h"
#include "combat/interaction/LocalUnit.h"
#include "core/messages/Message.h"
#include "core/services/ExtensionsBase.h"
#include "core/services/OptionalServices.h"
#include "data/stats/ISettingsContainer.h"
#include "data/stats/SettingName.h"
#include "engine/objects/Type.h"
#include "engine/scene/SceneObject.h"
#include "media/colors/IColorScheme.h"
#include "ui/displays/InformerLine.h"
#include "units/controllers/IUnitController.h"

namespace Morvik {

namespace {

bool HasAbility(IUnitController* unit, const std::string& id) {
  ReferenceAbility* ability = nullptr;
  return unit->AbilityIsAvailable(id, ability);
}

}  // namespace

std::string SimpleAlert::Name() { return object->name; }

Clamper* SimpleAlert::Probability() const {
  // The sum is made on a clone; adding to the field itself would raise the probability with each
  // call.
  Clamper* sum = probability->Clone();
  if (additionProbability_) sum->current += additionProbability_->current;
  return sum;
}

void SimpleAlert::WhenStarted() {
  // The dispatcher files the alert under its id, so the id has to be set by now.
  if (IAlertsDispatcher* dispatcher = OptionalServices::AlertsDispatcher()) dispatcher->AddObject(this);
  if (engine::Transform* parent = transform->Parent()) unit = parent->object->Get<IUnitController>();
  Start(Live());
}

void SimpleAlert::WhenDestroyed() {
  onDestroyObject_();
  if (IAlertsDispatcher* dispatcher = OptionalServices::AlertsDispatcher()) dispatcher->RemoveObject(this);
}

Routine SimpleAlert::Live() {
  while (!LocalUnit::Current()) co_await Seconds(1);
  Announce(LocalUnit::Current());
  // So that the alerts of a map don't all check in one frame.
  const float offset = engine::Client::Current().random.Float(0, 5);
  co_await Seconds(offset);
  for (;;) {
    if (Check()) {
      Alert(0, 0);
      co_await FrameEnd();
      alert->Refresh();
    }
    co_await Seconds(interval);
  }
}

void SimpleAlert::Announce(IUnitController* current) {
  const AlertSource source = Source();
  if (IsCry(source)) onInteract_.Add(current, &IUnitController::OnAlertInteract);
  ExtensionsBase::Reaction(StaticType::UI, Message::AlertCreatedForBot, {this, Type()});
  // The interface hears of alerts of another team. With the ability it also hears of its own
  // team's, such as an ally's cry, but not of the player's own noises or of revealed positions.
  if (team_ != current->Team() || (HasAbility(current, "ability.survivor.miniGame.alert") && !isMine_ &&
                                   source != AlertSource::Position)) {
    ExtensionsBase::Reaction(StaticType::UI, Message::AlertCreated, {this, Type()});
  }
}

Clamper* SimpleAlert::UnitSetting(SettingName name) {
  ISettingsContainer* stats = unit ? unit->SettingsContainer() : nullptr;
  return stats ? stats->GetSetting(name) : nullptr;
}

bool SimpleAlert::Check() {
  if (!LocalUnit::Current()) return false;
  if (!settingsContainer_) settingsContainer_ = object->GetBelow<ISettingsContainer>();
  if (settingsContainer_) {
    // From here on alert refers to the stat, so a successful draw empties the stat, and the next
    // draw has to wait until it is full again.
    alert = settingsContainer_->GetSetting(SettingName::Alert);
    if (!alert->Peaked()) return false;
  }
  float chance = Probability()->current;
  const int32_t draw = engine::Client::Current().random.Int(0, 100);
  if (unit) {
    IActor* actor = unit->Actor();
    if (HasAbility(unit, "ability.survivor.repairInjured") && actor && actor->CurrentInteractive())
      return false;
    // With a probability of 0.05 and a fortitude of 5 the chance is 0.05 - 0.015 = 0.035: a draw
    // of 3 passes and one of 4 fails. At a fortitude of 20 it is -0.01, and even a draw of 0
    // fails.
    if (Clamper* fortitude = UnitSetting(SettingName::Fortitude)) chance -= 0.003f * fortitude->current;
  }
  // triggerAlways_ overrides the draw alone; an unfilled stat or a repair in progress has already
  // returned false.
  if (static_cast<float>(draw) / 100 > chance && !triggerAlways_) return false;
  alert->current = 0;
  return true;
}

void SimpleAlert::Alert(float delay, float shownFor) {
  // A positive value replaces the display time for later alerts too; zero keeps the present one.
  if (shownFor > 0) time = shownFor;
  if (delay > 0) {
    Start(AlertAfter(delay));
  } else if (IAlertsDispatcher* dispatcher = OptionalServices::AlertsDispatcher()) {
    dispatcher->Alert(this);
  }
}

Routine SimpleAlert::AlertAfter(float delay) {
  co_await Seconds(delay);
  // The call is virtual, so SimpleFear and SimplePain test their blockers again once the delay is
  // over. The zeros keep the display time and prevent another delay.
  Alert(0, 0);
}

void SimpleAlert::AlertStop() {
  if (IAlertsDispatcher* dispatcher = OptionalServices::AlertsDispatcher()) dispatcher->AlertStop(this);
}

void SimpleAlert::AlertReceive(bool stop) {
  // A stop is passed on even when the object is inactive, unlike a new alert.
  if (stop) return onAlertStop();
  if (!object->IsActive()) return;
  if (isMine_) {
    IColorScheme* colors = ColorScheme();
    const engine::Color golden = colors ? colors->GetColor("NeutralGolden", colors->Neutral()) : color;
    ExtensionsBase::Reaction(StaticType::UI, Message::InformerShow, InformerLine{myText, golden}.Payload());
  }
  IUnitController* current = LocalUnit::Current();
  // The flag tells listeners whether the local unit may respond to this alert; without a local
  // unit it is false.
  onAlert(current && current->CanAllertInteract());
  onAlertTransform_(uiPoint);
}

void SimpleAlert::Describe(engine::Type& type) {
  using Self = SimpleAlert;
  type.Field("id", &Self::id);
  type.Field("probability", &Self::probability);
  type.Field("alert", &Self::alert);
  type.Field("text", &Self::text);
  type.Field("myText", &Self::myText);
  type.Field("color", &Self::color);
  type.Field("uiPoint", &Self::uiPoint);
  type.Field("time", &Self::time);
  type.Field("interval", &Self::interval);
  type.Field("onAlert", &Self::onAlert);
  type.Field("onAlertStop", &Self::onAlertStop);
  type.Field("icon", &Self::icon);
  type.Method("AlertStop", &Self::AlertStop);
  type.Method("SetTriggerAlways", &Self::SetTriggerAlways);
}
ENGINE_TYPE(SimpleAlert)

}  // namespace Morvik
