#pragma once

#include "core/messages/Subscriber.h"
#include "engine/objects/Ref.h"
#include "engine/scene/Component.h"

namespace engine {
class CapsuleCollider;
}  // namespace engine

namespace Morvik {

// Makes the capsule of a character low while that crouches, as the animator handler of its object tells.
class CapsuleController : public engine::Component, public Subscriber {
 public:
  float normalHeight = 1.8f;
  float crouchHeight = 0.9f;
  float normalCenterY = 0.9f;
  float crouchCenterY = 0.45f;
  Ref<engine::CapsuleCollider> collider;

  void Reaction(Message message, const Params& parameters) override;

  static void Describe(engine::Type& type);

 protected:
  void WhenStarted() override;
};

}  // namespace Morvik
