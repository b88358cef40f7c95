#pragma once

#include "engine/physics/Collider.h"

namespace engine {

class Body;

namespace detail {
struct ColliderProxy;
}

// A collider in the world of three dimensions. It is scaled with its object.
class Collider3D : public Collider {
 public:
  // In metres of its object.
  struct Shape {
    enum Kind : uint8_t { Box, Sphere, Capsule } kind;
    Vector3 center;
    Vector3 size;  // the edges of a box; a radius as x, the height of a capsule as y

    friend bool operator==(const Shape&, const Shape&) = default;
  };
  virtual Shape LocalShape() const = 0;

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
