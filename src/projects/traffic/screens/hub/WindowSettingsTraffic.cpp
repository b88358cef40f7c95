/*
 * Keeps the settings window in step with the stored records. The sound and haptic switches are
 * only followed: a change of their records plays the matching animation. The volume goes both
 * ways, as showing the window sets the slider from the resource and moving the slider writes the
 * resource. Each move also shows the handle for a while, and handle_ holds that countdown so that
 * it can be stopped.
 */
#include "projects/traffic/screens/hub/WindowSettingsTraffic.h"

#include "core/debug/IDevelopmentInfo.h"
#include "core/helpers/ExtensionMethods.h"
#include "core/services/OptionalServices.h"
#include "data/values/DataBool.h"
#include "economy/resources/DataResource.h"
#include "engine/animation/Animator.h"
#include "engine/objects/Text.h"
#include "engine/objects/Type.h"
#include "engine/ui/canvas/TextGraphic.h"
#include "engine/ui/layout/Rectangle.h"
#include "engine/ui/widgets/Slider.h"
#include "media/vibration/IVibrationSystem.h"
#include "ui/views/UTExtensions.h"

namespace Morvik {

void WindowSettingsTraffic::Init() {
  UTWindow::Init();
  ExtensionMethods::SafeSubscribe(rateUsBoolData, this, &WindowSettingsTraffic::UpdateRateUsButtonState);
  UTExtensions::SafeSetComplete(splashCloseButton, this, &WindowSettingsTraffic::OnSplashClose);
}

void WindowSettingsTraffic::WhenStarted() {
  UTWindow::WhenStarted();
  ExtensionMethods::SafeSubscribe(soundBool, this, &WindowSettingsTraffic::AnimationSound);
  ExtensionMethods::SafeSubscribe(hapticBool, this, &WindowSettingsTraffic::AnimationHaptic);
  if (soundLevel) soundLevel->changed.Add(this, &WindowSettingsTraffic::OnSoundLevelChange);
}

void WindowSettingsTraffic::AfterShow(const Params& parameters) {
  UTWindow::AfterShow(parameters);
  if (auto* info = OptionalServices::DevelopmentInfo())
    ExtensionMethods::SafeSetText(version, "v" + info->Version());
  UpdateRateUsButtonState();
  if (const auto* volume = soundVolumeResource.GetData<DataResource>()) {
    const auto value = static_cast<float>(volume->Value());
    ExtensionMethods::SafeSetValue(soundLevel, value);
    // Called directly, so that the text and the icon are right whether or not setting the slider
    // reports a change.
    ShowVolume(value);
  }
  const bool isReduced = parameters.Get<bool>();
  for (engine::Rectangle* element : reducedElements) ExtensionMethods::SafeSetGOstate(element, !isReduced);
  // Stopping the countdown also drops the step that would have hidden the handle, so the next line
  // must hide it.
  handle_.Stop();
  ExtensionMethods::SafeSetGOstate(rectSoundHandle, false);
}

void WindowSettingsTraffic::OnSplashClose() {
  // A press that completes when the window is no longer on screen is ignored.
  if (OnScreen()) Close();
}

void WindowSettingsTraffic::UpdateRateUsButtonState() {
  const auto* isRated = rateUsBoolData.GetData<DataBool>();
  // The button needs a record that exists and is false; with no record at all it stays hidden.
  ExtensionMethods::SafeSetGOstate(rateUsButton, isRated && !isRated->Value());
}

// The volume

void WindowSettingsTraffic::OnSoundLevelChange(float value) {
  if (auto* volume = soundVolumeResource.GetData<DataResource>()) volume->Set(value);
  ShowVolume(value);
  // Each move starts the time afresh. With timeHandle at 1, moves at 0 and 0.6 seconds hide the
  // handle at 1.6 seconds; without the stop, the first countdown would hide it at 1.
  handle_.Stop();
  // A change that comes while the window's object is inactive still writes the volume, but starts
  // no countdown.
  if (object->IsActive()) Start(ShowHandle(), &handle_);
}

void WindowSettingsTraffic::ShowVolume(float value) {
  // The value is a fraction: 0.35 is written as 35. At zero the icon takes the place of the text,
  // while a tiny volume such as 0.004 is rounded to 0 in the text and still counts as sound.
  ExtensionMethods::SafeSetText(textVolume, engine::Text::Fixed(value * 100, 0));
  ExtensionMethods::SafeSetGOstate(textVolume, value > 0);
  ExtensionMethods::SafeSetGOstate(rectIconNoSound, value <= 0);
}

Routine WindowSettingsTraffic::ShowHandle() {
  ExtensionMethods::SafeSetGOstate(rectSoundHandle, true);
  // If the routine is stopped during this wait the handle stays visible, so whoever stops it must
  // start it again or hide the handle.
  co_await Seconds(timeHandle);
  ExtensionMethods::SafeSetGOstate(rectSoundHandle, false);
}

// The switches

void WindowSettingsTraffic::AnimationSound() {
  const auto* isOn = soundBool.GetData<DataBool>();
  if (!isOn) return;
  // The state is set before the trigger, so that the animator already knows which way to go when
  // the trigger arrives.
  ExtensionMethods::SafeSetBool(animator, "SoundState", isOn->Value());
  ExtensionMethods::SafeSetTrigger(animator, "Sound");
}

void WindowSettingsTraffic::AnimationHaptic() {
  const auto* isOn = hapticBool.GetData<DataBool>();
  if (!isOn) return;
  ExtensionMethods::SafeSetBool(animator, "HapticState", isOn->Value());
  ExtensionMethods::SafeSetTrigger(animator, "Haptic");
  // Switching off vibrates too, with the smaller value, so both changes can be felt. This is
  // reached only when the haptic record exists.
  if (auto* vibration = OptionalServices::VibrationSystem()) vibration->Vibrate(isOn->Value() ? 300 : 50);
}

void WindowSettingsTraffic::Describe(engine::Type& type) {
  type.Field("reducedElements", &WindowSettingsTraffic::reducedElements);
  type.Field("version", &WindowSettingsTraffic::version);
  type.Field("rateUsButton", &WindowSettingsTraffic::rateUsButton);
  type.Field("rateUsBoolData", &WindowSettingsTraffic::rateUsBoolData);
  type.Field("soundBool", &WindowSettingsTraffic::soundBool);
  type.Field("hapticBool", &WindowSettingsTraffic::hapticBool);
  type.Field("splashCloseButton", &WindowSettingsTraffic::splashCloseButton);
  type.Field("soundLevel", &WindowSettingsTraffic::soundLevel);
  type.Field("rectSoundHandle", &WindowSettingsTraffic::rectSoundHandle);
  type.Field("rectIconNoSound", &WindowSettingsTraffic::rectIconNoSound);
  type.Field("textVolume", &WindowSettingsTraffic::textVolume);
  type.Field("timeHandle", &WindowSettingsTraffic::timeHandle);
  type.Field("soundVolumeResource", &WindowSettingsTraffic::soundVolumeResource);
}
ENGINE_TYPE(WindowSettingsTraffic)

}  // namespace Morvik
