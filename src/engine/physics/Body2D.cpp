#include "engine/physics/Body2D.h"

#include "engine/objects/Type.h"
#include "engine/physics/Collider2D.h"
#include "engine/physics/Physics2D.h"
#include "engine/scene/Client.h"
#include "engine/scene/SceneObject.h"

namespace engine {

void Body2D::SetKinematic(bool kinematic) {
  kinematic_ = kinematic;
  WhenFieldsChanged();
}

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
  type.Field("kinematic", &Body2D::kinematic_);
}
ENGINE_TYPE(Body2D)

}  // namespace engine
