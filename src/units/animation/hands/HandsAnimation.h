#pragma once

#include <string>
#include <vector>

#include "core/messages/Subscriber.h"
#include "engine/scene/SceneObject.h"
#include "units/animation/IAnimatorSubscriber.h"
#include "units/animation/hands/AnimationClips.h"

namespace engine {
class ClipPlayer;
}  // namespace engine

namespace Morvik {

// First-person hands that play clips by name, a quarter of a second after each request.
class HandsAnimation : public engine::Component, public Subscriber, public virtual IAnimatorSubscriber {
 public:
  Ref<engine::ClipPlayer> animation;
  std::vector<WEAPONS::AnimationClips> clips;  // one for each type

  // Takes the clip player of its object.
  void Init();

  std::string Description() override { return object->name; }
  void Reaction(Message message, const Params& parameters) override;

  static void Describe(engine::Type& type);

 protected:
  void WhenStarted() override;

 private:
  Routine PlayLater(HandsAnimationType type);
  void Play(HandsAnimationType type);
};

}  // namespace Morvik
