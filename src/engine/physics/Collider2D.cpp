/*
 * Finds the body that carries a flat collider, and keeps the collider entered in its client's
 * Physics2D while it is on.
 */
#include "engine/physics/Collider2D.h"

#include "engine/physics/Body2D.h"
#include "engine/physics/Physics2D.h"
#include "engine/scene/Client.h"
#include "engine/scene/SceneObject.h"

namespace engine {

Body2D* Collider2D::Body() const { return object->GetAbove<Body2D>(); }

SceneObject* Collider2D::Carrier() const {
  const Body2D* body = Body();
  return body ? body->object : nullptr;
}

Vector3 Collider2D::CarrierVelocity() const {
  const Body2D* body = Body();
  return Vector3::From(body ? body->Velocity() : Vector2());
}

ColliderSpace& Collider2D::Space() const { return Client::Current().Of<Physics2D>(); }

void Collider2D::WhenEnabled() {
  Client::Current().Of<Physics2D>().Add(this);
  // Comes second, so that the space knows the collider before it lists it as changed.
  Collider::WhenEnabled();
}

void Collider2D::WhenDisabled() {
  // The other way round: its entry among the changes goes first.
  Collider::WhenDisabled();
  Client::Current().Of<Physics2D>().Remove(this);
}

}  // namespace engine
