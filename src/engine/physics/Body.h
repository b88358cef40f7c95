#pragma once

#include "engine/maths/Vector3.h"
#include "engine/scene/Component.h"

namespace engine {

namespace detail {
struct BodyProxy;
}

// Lets the physics move an object, with all colliders on it and below. Also what code moves needs one to be
// noticed by triggers that stand fast: a kinematic one.
class Body : public Component {
 public:
  bool useGravity = true;
  float drag = 0;  // the part of its speed that it loses in a second

  // Only code moves it; others bump into it.
  bool IsKinematic() const { return kinematic_; }
  void SetKinematic(bool kinematic);
  float Mass() const { return mass_; }  // kilograms
  void SetMass(float mass);
  const Vector3& Velocity() const { return velocity_; }  // metres a second
  void SetVelocity(const Vector3& velocity) { velocity_ = velocity; }
  const Vector3& AngularVelocity() const { return angularVelocity_; }  // radians a second about each axis
  void SetAngularVelocity(const Vector3& velocity) { angularVelocity_ = velocity; }

  static void Describe(engine::Type& type);

 protected:
  void WhenEnabled() override;
  void WhenDisabled() override;
  void WhenFieldsChanged() override;

 private:
  friend class Physics;

  void Changed();

  detail::BodyProxy* proxy_ = nullptr;  // while the physics moves it
  float mass_ = 1;
  bool kinematic_ = false;
  Vector3 velocity_;
  Vector3 angularVelocity_;
};

}  // namespace engine
