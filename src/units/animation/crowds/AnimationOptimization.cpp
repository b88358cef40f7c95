/*
 * Keeps a list of clip players and switches every second one off or on when the main camera
 * reports its zoom. Reaction hands the message's bool to EnableHalfAnimatons, which stores the
 * mode that AddAnimation later reads for newcomers.
 */
#include "units/animation/crowds/AnimationOptimization.h"

#include <algorithm>

#include "core/helpers/ExtensionMethods.h"
#include "core/messages/Message.h"
#include "core/services/ExtensionsBase.h"
#include "engine/animation/ClipPlayer.h"
#include "engine/objects/Text.h"
#include "engine/objects/Type.h"

namespace Morvik {

void AnimationOptimization::WhenStarted() { ExtensionsBase::AddSubscriber(StaticType::MainCamera, this); }

void AnimationOptimization::Reaction(Message message, const Params& parameters) {
  if (message == Message::ZoomPercent) EnableHalfAnimatons(parameters.Get<bool>());
}

void AnimationOptimization::AddAnimation(engine::ClipPlayer* animation) {
  animations_.emplace_back(animation);
  // By the count, not by the place: the reverse of the switch below.
  if (enableOptimization) animation->SetEnabled(allAnimationsEnabled_ || animations_.size() % 2 == 0);
}

void AnimationOptimization::RemoveAnimation(engine::ClipPlayer* animation) {
  // Also drops entries whose player is gone. Later entries move up, which can change whether their
  // place is even; their players stay as they are until the next switch.
  std::erase_if(animations_, [&](engine::ClipPlayer* listed) { return !listed || listed == animation; });
}

void AnimationOptimization::EnableHalfAnimatons(bool value) {
  // Switching back to all stays possible with the optimization off.
  if (value == allAnimationsEnabled_ || (!value && !enableOptimization)) return;
  allAnimationsEnabled_ = value;
  const std::string line = engine::Text::Format("Enable all animations: {0}; {1}", value, animations_.size());
  engine::Log::Error(ExtensionMethods::FormatString(line, "color:green"), this);
  for (size_t i = 0; i < animations_.size(); i++) {
    // Of five players, places 0, 2 and 4 keep playing when value is false.
    if (animations_[i]) animations_[i]->SetEnabled(value || i % 2 == 0);
  }
}

void AnimationOptimization::EnableAllAnimations(bool value) {
  for (engine::ClipPlayer* animation : animations_) {
    if (animation) animation->SetEnabled(value);
  }
}

void AnimationOptimization::Describe(engine::Type& type) {
  type.Field("enableOptimization", &AnimationOptimization::enableOptimization);
}
ENGINE_TYPE(AnimationOptimization)

}  // namespace Morvik
