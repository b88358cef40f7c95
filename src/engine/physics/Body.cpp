#include "engine/physics/Body.h"

#include "engine/objects/Type.h"
#include "engine/physics/Collider3D.h"
#include "engine/physics/Physics.h"
#include "engine/scene/Client.h"
#include "engine/scene/SceneObject.h"

namespace engine {

void Body::SetKinematic(bool kinematic) {
  kinematic_ = kinematic;
  Changed();
}

void Body::SetMass(float mass) {
  mass_ = mass;
  Changed();
}

// It is made anew, and all colliders that belong to it now, or did so far, find that out.
void Body::Changed() {
  auto& physics = Client::Current().Of<Physics>();
  physics.Remove(this);
  if (IsOn() && !kinematic_) physics.Add(this);
  for (Collider3D* collider : object->GetAllBelow<Collider3D>()) collider->Changed();
}

void Body::WhenEnabled() { Changed(); }
void Body::WhenDisabled() { Changed(); }
void Body::WhenFieldsChanged() { Changed(); }

void Body::Describe(engine::Type& type) {
  type.Field("mass", &Body::mass_);
  type.Field("kinematic", &Body::kinematic_);
  type.Field("useGravity", &Body::useGravity);
  type.Field("drag", &Body::drag);
}
ENGINE_TYPE(Body)

}  // namespace engine
