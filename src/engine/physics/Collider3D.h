#pragma once

#include "engine/physics/Collider.h"
#include "engine/physics/Shape.h"

namespace engine {

class Body;

namespace detail {
class ColliderProxy;
}

// A collider in the world of three dimensions. It is scaled with its object.
class Collider3D : public Collider {
 public:
  virtual Shape LocalShape() const = 0;  // in metres of its object
  Shape WorldShape() const { return LocalShape().InWorld(transform); }
  engine::Bounds Bounds() const { return WorldShape().Bounds(); }

  engine::Body* Body() const;
  SceneObject* Carrier() const override;
  Vector3 CarrierVelocity() const override;

 protected:
  ColliderSpace& Space() const override;
  void WhenEnabled() override;
  void WhenDisabled() override;

  // Writes a field of its shape.
  template <class T>
  void Write(T& field, const T& value) {
    field = value;
    Changed();
  }

 private:
  friend class Physics;
  detail::ColliderProxy* proxy_ = nullptr;  // while it is on
};

}  // namespace engine
