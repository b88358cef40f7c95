/*
 * Holds the settings and speeds of a body and passes changes on to its proxy, which exists only
 * while the body is on. Without a proxy, setters just store their value and pushes do nothing.
 * Pushes end either in the velocities, at once, or in the accelerations that the proxy collects
 * for the next step. What depends on the colliders, such as the centre of mass, is read after
 * Physics has completed the body.
 */
#include "engine/physics/Body.h"

#include "engine/objects/Type.h"
#include "engine/physics/Collider3D.h"
#include "engine/physics/Physics.h"
#include "engine/physics/bullet/BodyProxy.h"
#include "engine/scene/Client.h"
#include "engine/scene/SceneObject.h"

namespace engine {

namespace {

bool DependsOnMass(PushMode mode) { return mode == PushMode::Force || mode == PushMode::Impulse; }
bool ActsAtOnce(PushMode mode) { return mode == PushMode::Impulse || mode == PushMode::VelocityChange; }

}  // namespace

void Body::SetKinematic(bool kinematic) {
  // The exchange stores the new value and yields the old one, so the proxy hears only of real
  // changes.
  if (std::exchange(kinematic_, kinematic) != kinematic) Changed();
}

void Body::SetMass(float mass) {
  if (std::exchange(mass_, mass) != mass) Changed();
}

void Body::SetConstraints(BodyConstraints constraints) {
  if (std::exchange(constraints_, constraints) != constraints) Changed();
}

Vector3 Body::CenterOfMass() const {
  // A centre that was set wins. Without one, a body that is off answers zero.
  if (centerOfMass_ || !proxy_) return centerOfMass_.value_or(Vector3::Zero());
  Client::Current().Of<Physics>().Complete(this);
  return proxy_->CenterOfMass();
}

void Body::SetCenterOfMass(const Vector3& center) {
  centerOfMass_ = center;
  if (proxy_) proxy_->PartsChanged();
}

void Body::SetVelocity(const Vector3& velocity) {
  velocity_ = velocity;
  // Setting zero doesn't wake a sleeping body.
  if (velocity != Vector3::Zero()) Wake();
}

void Body::SetAngularVelocity(const Vector3& velocity) {
  angularVelocity_ = velocity;
  if (velocity != Vector3::Zero()) Wake();
}

Vector3 Body::Position() const { return transform->Position(); }
Quaternion Body::Rotation() const { return transform->Rotation(); }

Vector3 Body::DrawnPosition() const {
  return proxy_ ? proxy_->smoothing.PositionAt(Client::Current().Of<Physics>().PartOfStep()) : Position();
}

Quaternion Body::DrawnRotation() const {
  return proxy_ ? proxy_->smoothing.RotationAt(Client::Current().Of<Physics>().PartOfStep()) : Rotation();
}

void Body::SetPosition(const Vector3& position) {
  MoveTo(position);
  // The jump is what sets this apart from MoveTo, whose change of place counts as movement.
  if (proxy_) proxy_->Jump();
}

void Body::SetRotation(const Quaternion& rotation) {
  transform->SetRotation(rotation);
  if (!proxy_) return;
  proxy_->Jump();
  proxy_->smoothing.ForgetTurn();
}

void Body::MoveTo(const Vector3& position) { transform->SetPosition(position); }
void Body::TurnTo(const Quaternion& rotation) {
  if (proxy_) proxy_->smoothing.NoteTurn();
  transform->SetRotation(rotation);
}

void Body::Push(const Vector3& push, PushMode mode) {
  if (!CanBePushed() || push == Vector3::Zero()) return;
  // With a mass of 2, a push of 10 adds 5 to the velocity as an Impulse and 10 as a
  // VelocityChange; Force and Acceleration add the same amounts to the acceleration.
  const Vector3 change = (DependsOnMass(mode) ? push / proxy_->Mass() : push).Scaled(proxy_->FreeAxes());
  (ActsAtOnce(mode) ? velocity_ : proxy_->acceleration) += change;
  Wake();
}

void Body::PushAt(const Vector3& push, const Vector3& point, PushMode mode) {
  if (!CanBePushed()) return;
  Push(push, mode);
  // AddTorque is given a true torque, so modes that ignore mass are multiplied by it first. An
  // Acceleration of (0, 3, 0), one metre along x from the centre of a body of mass 2, gives (0, 0,
  // 6).
  const Vector3 torque =
      (point - WorldCenterOfMass()).Cross(DependsOnMass(mode) ? push : push * proxy_->Mass());
  AddTorque(torque, ActsAtOnce(mode) ? PushMode::Impulse : PushMode::Force);
}

void Body::AddTorque(const Vector3& torque, PushMode mode) {
  if (!CanBePushed() || torque == Vector3::Zero()) return;
  Vector3 change = torque;
  if (DependsOnMass(mode)) {
    Client::Current().Of<Physics>().Complete(this);
    const Quaternion rotation = Rotation();
    // The inertia is given along the body's own axes, so the torque is turned into them, scaled
    // and turned back.
    change = rotation * (rotation.Inverse() * torque).Scaled(proxy_->InverseInertia());
  }
  (ActsAtOnce(mode) ? angularVelocity_ : proxy_->angularAcceleration) += change.Scaled(proxy_->FreeTurns());
  Wake();
}

void Body::PushByExplosion(float strength, const Vector3& center, float radius, float lift, PushMode mode) {
  if (!CanBePushed()) return;
  const Vector3 away = WorldCenterOfMass() - center;
  const float distance = away.Length();
  // Also leaves when the radius is zero, before the division by it, or when the distance is not a
  // number.
  if (!(distance < radius)) return;
  const Vector3 direction = (away + Vector3::Up() * lift).Normalized();
  // Strength 100 at distance 1 of radius 4 gives a push of 75. The lift bends only the direction,
  // and a body right at the centre goes up.
  Push((direction == Vector3::Zero() ? Vector3::Up() : direction) * (strength * (1 - distance / radius)),
       mode);
}

bool Body::IsSleeping() const { return !proxy_ || proxy_->IsSleeping(); }

void Body::Sleep() {
  velocity_ = angularVelocity_ = Vector3::Zero();
  if (!proxy_) return;
  Client::Current().Of<Physics>().Complete(this);  // or that would wake it later
  proxy_->Sleep();
}

void Body::Wake() {
  if (proxy_) proxy_->Wake();
}

void Body::Changed() {
  if (proxy_) proxy_->TakeSettings();
}

// All that belong to it now, or did so far, find that out.
void Body::TellColliders() { Collider::CarrierChanged(transform); }

void Body::WhenEnabled() {
  Client::Current().Of<Physics>().Add(this);
  // Told after the body has been added, or removed in WhenDisabled, so that they meet the new
  // state.
  TellColliders();
}

void Body::WhenDisabled() {
  Client::Current().Of<Physics>().Remove(this);
  TellColliders();
}

// These fields are set past the setters; WhenFieldsChanged then brings the proxy up to date.
void Body::Describe(engine::Type& type) {
  type.Field("mass", &Body::mass_);
  type.Field("kinematic", &Body::kinematic_);
  type.Field("useGravity", &Body::useGravity);
  type.Field("drag", &Body::drag);
  type.Field("angularDrag", &Body::angularDrag);
  type.Field("maxAngularVelocity", &Body::maxAngularVelocity);
  type.Field("constraints", &Body::constraints_);
  type.Field("smoothing", &Body::smoothing);
  type.Field("collisionMode", &Body::collisionMode);
}
ENGINE_TYPE(Body)

}  // namespace engine
