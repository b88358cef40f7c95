#pragma once

#include "engine/maths/Vector2.h"
#include "engine/physics/Collider.h"

namespace engine {

class Body2D;

namespace detail {
struct ColliderProxy2D;
}

// A collider in the plane of x and y. It doesn't matter how deep objects lie, and those with 3D colliders
// pass by.
class Collider2D : public Collider {
 public:
  Body2D* Body() const;
  SceneObject* Carrier() const override;
  Vector3 CarrierVelocity() const override;

  // Its corners, in metres of its object.
  virtual std::vector<Vector2> Corners() const = 0;

 protected:
  ColliderSpace& Space() const override;
  void WhenEnabled() override;
  void WhenDisabled() override;

 private:
  friend class Physics2D;
  detail::ColliderProxy2D* proxy_ = nullptr;  // while it is on
};

}  // namespace engine
