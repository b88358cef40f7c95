#pragma once

#include "engine/maths/Vector2.h"
#include "engine/scene/Component.h"

namespace engine {

namespace detail {
struct BodyProxy2D;
}

// A body in the plane of x and y. See Body.
class Body2D : public Component {
 public:
  float gravityScale = 1;

  // Only code moves it; others bump into it.
  bool IsKinematic() const { return kinematic_; }
  void SetKinematic(bool kinematic);
  const Vector2& Velocity() const { return velocity_; }  // metres a second
  void SetVelocity(const Vector2& velocity) { velocity_ = velocity; }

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
  Vector2 velocity_;
};

}  // namespace engine
