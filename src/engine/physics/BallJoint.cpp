/*
 * Finds the body that a joint is tied to, notes the first pose relative to it, and enters the
 * joint in the client's physics while it is enabled.
 */
#include "engine/physics/BallJoint.h"

#include "engine/objects/Type.h"
#include "engine/physics/Body.h"
#include "engine/physics/Physics.h"
#include "engine/scene/Client.h"
#include "engine/scene/SceneObject.h"

namespace engine {

Body* BallJoint::Other() const {
  if (to) return to.Get();
  // Starts at the parent, so as not to find the body on its own object.
  return transform->Parent() ? transform->Parent()->object->GetAbove<Body>() : nullptr;
}

void BallJoint::NoteRest(const Body* other) {
  // Only the first call counts; later ones keep the limits where they were.
  if (std::exchange(hasRest_, true)) return;
  const Quaternion back = other->Rotation().Inverse();
  restPoint_ = back * (transform->PointToWorld(point) - other->Position());
  restTurn_ = back * transform->Rotation();
}

void BallJoint::WhenEnabled() { Client::Current().Of<Physics>().Add(this); }
void BallJoint::WhenDisabled() { Client::Current().Of<Physics>().Remove(this); }

void BallJoint::Describe(engine::Type& type) {
  type.Field("to", &BallJoint::to);
  type.Field("point", &BallJoint::point);
  type.Field("axis", &BallJoint::axis);
  type.Field("swing", &BallJoint::swing);
  type.Field("twist", &BallJoint::twist);
}
ENGINE_TYPE(BallJoint)

}  // namespace engine
