/*
 * Switches a capsule between a standing and a crouching shape. It subscribes to the animator
 * handler of its object and reacts to requests for the crouch animation, whose flag says whether
 * the crouch starts or ends.
 */
#include "units/controllers/CapsuleController.h"

#include "engine/objects/Type.h"
#include "engine/physics/CapsuleCollider.h"
#include "engine/scene/SceneObject.h"
#include "units/animation/AnimationType.h"
#include "units/animation/IAnimatorHandler.h"

namespace Morvik {

void CapsuleController::WhenStarted() {
  // Without a handler there is no subscription, and the capsule keeps its shape.
  if (auto* handler = object->Get<IAnimatorHandler>()) handler->AddSubscriber(this);
}

void CapsuleController::Reaction(Message message, const Params& parameters) {
  if (message != Message::AnimationRequest || parameters.Get<AnimationType>() != AnimationType::Crouch)
    return;
  if (!collider) return;
  const bool crouches = parameters.Get<bool>();
  collider->SetHeight(crouches ? crouchHeight : normalHeight);
  // The centre moves with the height to keep the feet in place: by default 0.9 - 1.8 / 2 and 0.45
  // - 0.9 / 2 both put the bottom at 0.
  collider->SetCenter({0, crouches ? crouchCenterY : normalCenterY, 0});
}

void CapsuleController::Describe(engine::Type& type) {
  type.Field("normalHeight", &CapsuleController::normalHeight);
  type.Field("crouchHeight", &CapsuleController::crouchHeight);
  type.Field("normalCenterY", &CapsuleController::normalCenterY);
  type.Field("crouchCenterY", &CapsuleController::crouchCenterY);
  type.Field("collider", &CapsuleController::collider);
}
ENGINE_TYPE(CapsuleController)

}  // namespace Morvik
