/*
 * Connects a flat body with the client's Physics2D: it is added and removed as it is switched on
 * and off, and its colliders are told afterwards. Changed settings are reported only while it has
 * a proxy.
 */
#include "engine/physics/Body2D.h"

#include "engine/objects/Type.h"
#include "engine/physics/Collider2D.h"
#include "engine/physics/Physics2D.h"
#include "engine/scene/Client.h"
#include "engine/scene/SceneObject.h"

namespace engine {

void Body2D::SetKinematic(bool kinematic) {
  kinematic_ = kinematic;
  // Called by hand, since a setter should have the same effect as a change of the described
  // fields.
  WhenFieldsChanged();
}

void Body2D::SetSimulated(bool simulated) {
  simulated_ = simulated;
  WhenFieldsChanged();
}

float Body2D::Rotation() const { return transform->EulerAngles().z; }

// Sets the whole rotation, so any tilt about x and y is lost.
void Body2D::SetRotation(float degrees) { transform->SetEulerAngles({0, 0, degrees}); }

void Body2D::TellColliders() {
  for (Collider2D* collider : object->GetAllBelow<Collider2D>()) collider->Changed();
}

void Body2D::WhenEnabled() {
  Client::Current().Of<Physics2D>().Add(this);
  TellColliders();
}

void Body2D::WhenDisabled() {
  Client::Current().Of<Physics2D>().Remove(this);
  TellColliders();
}

void Body2D::WhenFieldsChanged() {
  if (proxy_) Client::Current().Of<Physics2D>().Change(this);
}

void Body2D::Describe(engine::Type& type) {
  type.Field("gravityScale", &Body2D::gravityScale);
  type.Field("linearDrag", &Body2D::linearDrag);
  type.Field("freezesRotation", &Body2D::freezesRotation);
  type.Field("smoothing", &Body2D::smoothing);
  type.Field("kinematic", &Body2D::kinematic_);
  type.Field("simulated", &Body2D::simulated_);
  type.Field("mass", &Body2D::mass_);
}
ENGINE_TYPE(Body2D)

}  // namespace engine
