/*
 * Plays a random clip from the set that belongs to a requested type. WhenStarted puts the clips on
 * their layers before it plays Idle directly, while requests by message go through PlayLater.
 */
#include "units/animation/hands/HandsAnimation.h"

#include <algorithm>

#include "core/helpers/ExtensionMethods.h"
#include "engine/animation/ClipPlayer.h"
#include "engine/objects/Type.h"

namespace Morvik {

void HandsAnimation::Init() { animation = object->Get<engine::ClipPlayer>(); }

void HandsAnimation::WhenStarted() {
  if (!animation) return;
  for (const WEAPONS::AnimationClips& set : clips) {
    for (const std::string& clip : set.clips) animation->SetLayer(clip, set.layer);
  }
  Play(HandsAnimationType::Idle);
}

void HandsAnimation::Reaction(Message message, const Params& parameters) {
  // Each request waits on its own, so two that come 0.1 seconds apart are both played, 0.1 seconds
  // apart.
  if (message == Message::AnimationRequest) Start(PlayLater(parameters.Get<HandsAnimationType>()));
}

Routine HandsAnimation::PlayLater(HandsAnimationType type) {
  co_await Seconds(0.25f);
  Play(type);
}

void HandsAnimation::Play(HandsAnimationType type) {
  // The first set of the type is taken. A type without a set leaves the current clip alone.
  const auto set = std::ranges::find(clips, type, &WEAPONS::AnimationClips::type);
  if (animation && set != clips.end()) animation->Play(ExtensionMethods::RandomElement(set->clips, 0), 0.3f);
}

void HandsAnimation::Describe(engine::Type& type) {
  type.Field("animation", &HandsAnimation::animation);
  type.Field("clips", &HandsAnimation::clips);
}
ENGINE_TYPE(HandsAnimation)

}  // namespace Morvik
