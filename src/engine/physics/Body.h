#pragma once

#include <cstdint>
#include <optional>

#include "engine/maths/Quaternion.h"
#include "engine/maths/Vector3.h"
#include "engine/objects/Enum.h"
#include "engine/scene/Component.h"

namespace engine {

namespace detail {
class BodyProxy;
}

// What the size of a push means. A force or an acceleration acts during the next step; an impulse or a
// velocity change at once. Forces and impulses move a heavy body less.
ENGINE_ENUM(PushMode, int32_t, Force, Acceleration, Impulse, VelocityChange)

// Along and about which axes of the world a body is held. Join them with |.
ENGINE_ENUM(BodyConstraints, int32_t, None = 0, FreezeX = 1, FreezeY = 2, FreezeZ = 4, FreezePosition = 7,
            FreezeRotationX = 8, FreezeRotationY = 16, FreezeRotationZ = 32, FreezeRotation = 56,
            FreezeAll = 63)
constexpr BodyConstraints operator|(BodyConstraints a, BodyConstraints b) {
  return static_cast<BodyConstraints>(static_cast<int32_t>(a) | static_cast<int32_t>(b));
}

// Discrete looks where a body is after each step; Continuous also at the way there, so that a fast one
// doesn't pass through a thin wall.
ENGINE_ENUM(CollisionMode, int32_t, Discrete, Continuous)

// Lets the physics move an object, with all colliders on it and below. Also what code moves needs one to be
// noticed by triggers that stand fast: a kinematic one.
class Body : public Component {
 public:
  bool useGravity = true;
  float drag = 0;                // the part of its speed that it loses in a second
  float angularDrag = 0.05f;     // and of its spin
  float maxAngularVelocity = 7;  // radians a second
  // In frames between two steps its object is shown on its way, up to a step behind.
  bool smoothing = false;
  CollisionMode collisionMode = CollisionMode::Discrete;

  // Only code moves it; it shoves others aside and carries what lies on it.
  bool IsKinematic() const { return kinematic_; }
  void SetKinematic(bool kinematic);
  float Mass() const { return mass_; }  // kilograms
  void SetMass(float mass);
  BodyConstraints Constraints() const { return constraints_; }
  void SetConstraints(BodyConstraints constraints);
  // Metres along its own axes. Until it is set, the middle of its solid colliders.
  Vector3 CenterOfMass() const;
  void SetCenterOfMass(const Vector3& center);
  Vector3 WorldCenterOfMass() const { return Position() + Rotation() * CenterOfMass(); }

  // Metres a second; of a kinematic one, as code moved it before the last step.
  const Vector3& Velocity() const { return velocity_; }
  void SetVelocity(const Vector3& velocity);
  const Vector3& AngularVelocity() const { return angularVelocity_; }  // radians a second about each axis
  void SetAngularVelocity(const Vector3& velocity);

  // Those of its object, without smoothing.
  Vector3 Position() const;
  Quaternion Rotation() const;
  // Those of its object in the next picture, for cameras that follow it.
  Vector3 DrawnPosition() const;
  Quaternion DrawnRotation() const;
  // It is there at once, without having moved: nothing is dragged along.
  void SetPosition(const Vector3& position);
  void SetRotation(const Quaternion& rotation);
  // It gets there within the next step: a kinematic one takes along what it touches.
  void MoveTo(const Vector3& position);
  void TurnTo(const Quaternion& rotation);

  // Pushes do nothing to a body that is kinematic or off. "Local" ones are given along its own axes.
  void Push(const Vector3& push, PushMode mode = PushMode::Force);
  void PushLocal(const Vector3& push, PushMode mode = PushMode::Force) { Push(Rotation() * push, mode); }
  void PushAt(const Vector3& push, const Vector3& point, PushMode mode = PushMode::Force);  // turns it too
  void AddTorque(const Vector3& torque, PushMode mode = PushMode::Force);
  void AddLocalTorque(const Vector3& torque, PushMode mode = PushMode::Force) {
    AddTorque(Rotation() * torque, mode);
  }
  // Away from the centre, the weaker the farther, down to nothing at the radius. It seems to come from `lift`
  // metres further down.
  void PushByExplosion(float strength, const Vector3& center, float radius, float lift = 0,
                       PushMode mode = PushMode::Force);

  // A body that has come to rest sleeps until it is pushed, hit or moved, or what it touches changes.
  bool IsSleeping() const;
  void Sleep();
  void Wake();

  static void Describe(engine::Type& type);

 protected:
  void WhenEnabled() override;
  void WhenDisabled() override;
  void WhenFieldsChanged() override { Changed(); }

 private:
  friend class Physics;
  friend class detail::BodyProxy;

  void Changed();
  void TellColliders();
  bool CanBePushed() const { return proxy_ && !kinematic_; }

  detail::BodyProxy* proxy_ = nullptr;  // while it is on
  float mass_ = 1;
  bool kinematic_ = false;
  BodyConstraints constraints_ = BodyConstraints::None;
  std::optional<Vector3> centerOfMass_;
  Vector3 velocity_;
  Vector3 angularVelocity_;
};

}  // namespace engine
