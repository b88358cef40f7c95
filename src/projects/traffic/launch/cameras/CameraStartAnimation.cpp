/*
 * Shows a preview of random clips through a second camera and then asks the UI for the game page.
 * PlayRandom queues the clips and starts two routines that are given the same length, one to end
 * the preview and one for vibrations. Break stops both and returns to the main camera without
 * sending the message.
 */
#include "projects/traffic/launch/cameras/CameraStartAnimation.h"

#include <algorithm>

#include "core/helpers/ExtensionMethods.h"
#include "core/messages/Message.h"
#include "core/services/ExtensionsBase.h"
#include "core/services/OptionalServices.h"
#include "engine/animation/AnimationClip.h"
#include "engine/animation/ClipPlayer.h"
#include "engine/objects/Type.h"
#include "media/vibration/IVibrationSystem.h"
#include "ui/pages/Page.h"

namespace Morvik {

void CameraStartAnimation::ShowPreview(bool on) {
  ExtensionMethods::SafeSetGOstate(mainCam, !on);
  ExtensionMethods::SafeSetGOstate(previewCam, on);
}

void CameraStartAnimation::PlayRandom() {
  ShowPreview(true);
  // A call during a flight leaves its clips and its timer as they are.
  if (timer_.IsRunning()) return;
  float time = QueueClips();
  if (maxAnimTime > 0) time = std::min(time, maxAnimTime);
  Start(Timer(time), &timer_);
  vibrations_.Stop();
  Start(Vibrations(time), &vibrations_);
}

void CameraStartAnimation::Break() {
  if (!timer_.IsRunning()) return;
  timer_.Stop();
  vibrations_.Stop();
  ShowPreview(false);
}

// Different ones as long as there are enough. Answers their length.
float CameraStartAnimation::QueueClips() {
  std::vector<Ref<engine::AnimationClip>> pool = clips;
  const bool isEnough = std::ssize(pool) > animationQueueLength;
  float time = 0;
  animation->Stop();
  for (int32_t i = 0; i < animationQueueLength && !pool.empty(); i++) {
    const Ref<engine::AnimationClip> clip = ExtensionMethods::RandomElement(pool);
    // Takes out each copy of the drawn clip, so a list with duplicates may run out early; the
    // loop's second condition ends it then.
    if (isEnough) std::erase(pool, clip);
    animation->Queue(clip->name);
    time += clip->Length();
  }
  return time;
}

Routine CameraStartAnimation::Timer(float seconds) {
  co_await engine::Seconds(seconds);
  // Emptied before the message goes out, so that a PlayRandom called in answer to it isn't turned
  // away.
  timer_ = {};
  ShowPreview(false);
  ExtensionsBase::Reaction(StaticType::UI, Message::ToBattle, {Page::GameMode, std::string()});
}

Routine CameraStartAnimation::Vibrations(float seconds) {
  // The pulses come at 1/8, 3/8 and 5/8 of the time: for 4 seconds, after 0.5, 1.5 and 2.5.
  float pause = seconds / 8;
  for (int i = 0; i < 3; i++) {
    co_await engine::Seconds(pause);
    pause = seconds / 4;
    if (auto* vibration = OptionalServices::VibrationSystem()) vibration->Vibrate(10);
  }
}

void CameraStartAnimation::Describe(engine::Type& type) {
  type.Field("animation", &CameraStartAnimation::animation);
  type.Field("clips", &CameraStartAnimation::clips);
  type.Field("animationQueueLength", &CameraStartAnimation::animationQueueLength);
  type.Field("mainCam", &CameraStartAnimation::mainCam);
  type.Field("previewCam", &CameraStartAnimation::previewCam);
  type.Field("maxAnimTime", &CameraStartAnimation::maxAnimTime);
}
ENGINE_TYPE(CameraStartAnimation)

}  // namespace Morvik
