#pragma once

#include "core/messages/Subscriber.h"
#include "engine/scene/SceneObject.h"
#include "units/animation/IAnimatorSubscriber.h"

namespace engine {
class Animator;
}  // namespace engine

namespace Morvik::ANIMATOR {

// Hands that are seen only while a weapon is prepared and used.
class AnimatorHands : public engine::Component, public Subscriber, public virtual IAnimatorSubscriber {
 public:
  Ref<engine::Animator> animator;
  float idleDelay = 0.5f;          // seconds from a use until they rest
  float deactivationDelay = 0.5f;  // and from then until they are hidden

  void Prepare();
  void Use();
  // Hides them.
  void OnMessageFromAnimation() { object->SetActive(false); }

  void Reaction(Message message, const Params& parameters) override;

  static void Describe(engine::Type& type);

 protected:
  void WhenStarted() override { object->SetActive(false); }

 private:
  Routine Idle();
};

}  // namespace Morvik::ANIMATOR
