/*
 * Eases a follower toward a body's position and rotation, a part of the way in each frame. The
 * eased pose is kept in its own fields, so whatever else moves the follower is overwritten in the
 * next frame.
 */
#include "units/controllers/PhysicsInterpolator.h"

#include "engine/maths/Maths.h"
#include "engine/objects/Type.h"
#include "engine/physics/Body.h"
#include "engine/scene/Transform.h"

namespace Morvik {

void PhysicsInterpolator::WhenStarted() {
  if (!follower) follower = transform;
  position_ = follower->Position();
  rotation_ = follower->Rotation();
}

void PhysicsInterpolator::EachFrame() {
  if (!rigidbody || !follower) return;
  const float delta = engine::Client::Current().clock.Delta();
  // The share grows with the frame: 0.02 s at 25 closes half of the gap.
  position_ = engine::Maths::Lerp(position_, rigidbody->Position(), delta * lerpPositionSpeed);
  rotation_ = engine::Maths::Lerp(rotation_, rigidbody->Rotation(), delta * lerpRotationSpeed);
  follower->SetPosition(position_);
  follower->SetRotation(rotation_);
}

void PhysicsInterpolator::Describe(engine::Type& type) {
  type.Field("rigidbody", &PhysicsInterpolator::rigidbody);
  type.Field("transform", &PhysicsInterpolator::follower);
  type.Field("lerpPositionSpeed", &PhysicsInterpolator::lerpPositionSpeed);
  type.Field("lerpRotationSpeed", &PhysicsInterpolator::lerpRotationSpeed);
}
ENGINE_TYPE(PhysicsInterpolator)

}  // namespace Morvik
