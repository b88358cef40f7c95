/*
 * Finds the body that carries a collider, and keeps the collider entered in its client's Physics
 * while it is on.
 */
#include "engine/physics/Collider3D.h"

#include "engine/physics/Body.h"
#include "engine/physics/Physics.h"
#include "engine/physics/bullet/ColliderProxy.h"
#include "engine/scene/Client.h"
#include "engine/scene/SceneObject.h"

namespace engine {

engine::Body* Collider3D::Body() const {
  // The proxy's owner saves a search upwards, but may be out of date while a change of carrier is
  // pending; then, or without a proxy, the objects above are searched.
  return proxy_ && !MayHaveNewCarrier() ? proxy_->Owner() : object->GetAbove<engine::Body>();
}

SceneObject* Collider3D::Carrier() const {
  const engine::Body* body = Body();
  return body ? body->object : nullptr;
}

Vector3 Collider3D::CarrierVelocity() const {
  const engine::Body* body = Body();
  return body ? body->Velocity() : Vector3::Zero();
}

ColliderSpace& Collider3D::Space() const { return Client::Current().Of<Physics>(); }

void Collider3D::WhenEnabled() {
  Client::Current().Of<Physics>().Add(this);
  Collider::WhenEnabled();
}

void Collider3D::WhenDisabled() {
  Collider::WhenDisabled();
  Client::Current().Of<Physics>().Remove(this);
}

}  // namespace engine
