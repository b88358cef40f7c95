/*
 * Runs the menu between two runs: it keeps the stage, the reward and the level-dependent elements
 * in step with DataLevels, and turns a touch, a "start" button or the space bar into ToBattle.
 * Opening enables the controls. Closing disables them at once but, when there is an animator,
 * hides the object only in AnimationClose; onClose_ links these two steps.
 */
#include "projects/traffic/screens/hub/WindowMainMenuTraffic.h"

#include "core/helpers/ExtensionMethods.h"
#include "core/messages/Message.h"
#include "data/levels/DataLevels.h"
#include "data/profile/IProfileCommon.h"
#include "economy/rewards/ReferenceRewardUniversal.h"
#include "engine/animation/Animator.h"
#include "engine/device/Input.h"
#include "engine/device/Screen.h"
#include "engine/objects/Text.h"
#include "engine/objects/Type.h"
#include "engine/scene/SceneObject.h"
#include "engine/ui/canvas/Group.h"
#include "engine/ui/canvas/Pointers.h"
#include "engine/ui/canvas/TextGraphic.h"
#include "ui/views/UTExtensions.h"

namespace Morvik {

void WindowMainMenuTraffic::Init() {
  Window::Init();
  UTExtensions::SafeSetPress(toGarageButton, this, &WindowMainMenuTraffic::ToGarage);
  UTExtensions::SafeSetPress(toSettingsButton, this, &WindowMainMenuTraffic::ToSettings);
}

void WindowMainMenuTraffic::WhenStarted() {
  Window::WhenStarted();
  dataLevels_ = GetDatas<DataLevels>(ReferenceType::Scenes);
  if (dataLevels_) dataLevels_->OnChangedCollection.Add(this, &WindowMainMenuTraffic::OnUpdateLevels);
  // Called by hand, so that the labels are filled without waiting for the first change of the
  // collection.
  OnUpdateLevels();
  ExtensionMethods::SafeSetTrigger(animator, "Open");
  UpdateButtonStates(true);
}

void WindowMainMenuTraffic::Reaction(Message message, const Params& parameters) {
  Window::Reaction(message, parameters);
  if (message == Message::ButtonClicked && parameters.Get<std::string>() == "start") OnDown();
  // The stage label is formatted from a translated pattern, so a change of language means building
  // it again.
  if (message == Message::TranslateAll) OnUpdateLevels();
}

// The space bar drives, so it also drives off, wherever a touch would.
void WindowMainMenuTraffic::EachFrame() {
  Window::EachFrame();
  engine::Client& client = engine::Client::Current();
  if (!eventTrigger || !client.Of<engine::Input>().WasPressed(engine::Key::Space)) return;
  // Tests the middle of the screen, at 540, 960 on a screen of 1080 by 1920. If something else is
  // hit there, such as a window lying over the menu, the key does nothing.
  const engine::SceneObject* hit = engine::Pointers::Hit(client.Of<engine::Screen>().Size() / 2);
  if (hit == eventTrigger->object) OnDown();
}

void WindowMainMenuTraffic::ToGarage() {
  ExtensionsBase::Reaction(StaticType::UI, Message::RequestPage, {Page::Shop});
}

void WindowMainMenuTraffic::ToSettings() {
  ExtensionsBase::Reaction(StaticType::UI, Message::RequestPage, {Page::Settings});
}

void WindowMainMenuTraffic::OnDown() { ExtensionsBase::Reaction(StaticType::UI, Message::ToBattle); }

void WindowMainMenuTraffic::OnUpdateLevels() {
  DataLevel* level = dataLevels_ ? dataLevels_->CurrentLevel() : nullptr;
  // Also covers DisablersCheck below, which uses dataLevels_ without a test of its own.
  if (!level) return;
  // Current() counts from zero and the player from one, so index 0 is shown as stage 1.
  ExtensionMethods::SafeSetText(
      stage, engine::Text::Format(ExtensionMethods::Translate("label_stage"), dataLevels_->Current() + 1));
  if (ReferenceRewardUniversal* pay = level->Reference()->Reward())
    ExtensionMethods::SafeSetText(reward, engine::Text::Fixed(pay->GetAmount(Payer(), 1), 0));
  DisablersCheck();
}

void WindowMainMenuTraffic::DisablersCheck() {
  // The disablers get the index from zero, not the number on the label: at stage 5 they are given
  // 4.
  for (LevelDisabler* disabler : disablers) disabler->Disable(dataLevels_->Current());
}

void WindowMainMenuTraffic::UpdateButtonStates(bool state) {
  if (eventTrigger) {
    eventTrigger->SetEnabled(state);
    eventTrigger->object->SetActive(state);
  }
  for (engine::Button* button : buttonControls) {
    if (button) button->SetEnabled(state);
  }
}

void WindowMainMenuTraffic::ProcessOpen(const Params& parameters) {
  UpdateButtonStates(true);
  Window::ProcessOpen(parameters);
  // If the menu is opened again while it is still closing, this makes a late AnimationClose do
  // nothing; otherwise that call would hide the reopened menu.
  onClose_ = false;
}

void WindowMainMenuTraffic::ProcessClose(const Params&) {
  // Comes before the animation, so that the buttons and the start area take no further presses
  // while it plays.
  UpdateButtonStates(false);
  // With no animator there is no closing animation to wait for, so the object is hidden here and
  // onClose_ stays untouched.
  if (!animator) return object->SetActive(false);
  // Has to be set before the trigger, since AnimationClose ignores calls made while it is false.
  onClose_ = true;
  ExtensionMethods::SafeSetTrigger(animator, "Close");
}

void WindowMainMenuTraffic::AnimationClose() {
  // Reads and clears the flag in one step: one close is finished once, and a call without a
  // pending close leaves the menu visible.
  if (!std::exchange(onClose_, false)) return;
  ExtensionMethods::SafeSetAlpha(canvasGroup, 0);
  object->SetActive(false);
}

void WindowMainMenuTraffic::Describe(engine::Type& type) {
  type.Field("buttonControls", &WindowMainMenuTraffic::buttonControls);
  type.Field("eventTrigger", &WindowMainMenuTraffic::eventTrigger);
  type.Field("toGarageButton", &WindowMainMenuTraffic::toGarageButton);
  type.Field("toSettingsButton", &WindowMainMenuTraffic::toSettingsButton);
  type.Field("reward", &WindowMainMenuTraffic::reward);
  type.Field("stage", &WindowMainMenuTraffic::stage);
  type.Field("disablers", &WindowMainMenuTraffic::disablers);
  type.Method("OnDown", &WindowMainMenuTraffic::OnDown);
}
ENGINE_TYPE(WindowMainMenuTraffic)

}  // namespace Morvik
