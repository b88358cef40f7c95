#pragma once

#include "engine/maths/Vector2.h"
#include "engine/scene/Component.h"

namespace engine {

namespace detail {
struct BodyProxy2D;
}

// A body in the plane of x and y. See Body. It never sleeps.
//
// Below a canvas a metre is 100 units of the UI, and it meets only what belongs to the same canvas.
class Body2D : public Component {
 public:
  float gravityScale = 1;
  float linearDrag = 0;          // the part of its speed that it loses in a second
  bool freezesRotation = false;  // nothing turns it but code
  // See Body::smoothing.
  bool smoothing = false;

  // Only code moves it; others bump into it.
  bool IsKinematic() const { return kinematic_; }
  void SetKinematic(bool kinematic);
  // While it isn't simulated it rests, and its colliders touch nothing.
  bool IsSimulated() const { return simulated_; }
  void SetSimulated(bool simulated);
  float Mass() const { return mass_; }  // kilograms, whatever its size
  void SetMass(float mass) { mass_ = mass; }

  const Vector2& Velocity() const { return velocity_; }  // metres a second
  void SetVelocity(const Vector2& velocity) { velocity_ = velocity; }
  float AngularVelocity() const { return angularVelocity_; }  // degrees a second
  void SetAngularVelocity(float velocity) { angularVelocity_ = velocity; }
  // That of its object, in degrees.
  float Rotation() const;
  void SetRotation(float degrees);
  // An impulse: it acts at once, and moves a heavy body less.
  void Push(const Vector2& impulse) { velocity_ += impulse / mass_; }

  static void Describe(engine::Type& type);

 protected:
  void WhenEnabled() override;
  void WhenDisabled() override;
  void WhenFieldsChanged() override;

 private:
  friend class Physics2D;

  void TellColliders();

  detail::BodyProxy2D* proxy_ = nullptr;  // while it is on
  bool kinematic_ = false;
  bool simulated_ = true;
  float mass_ = 1;
  Vector2 velocity_;
  float angularVelocity_ = 0;
};

}  // namespace engine
