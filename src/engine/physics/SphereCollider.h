/*
 * A round collider whose setters hand the field and its new value to Write, and whose LocalShape
 * builds the sphere afresh from them.
 */
#pragma once

#include "engine/physics/Collider3D.h"

namespace engine {

class SphereCollider : public Collider3D {
 public:
  const Vector3& Center() const { return center_; }
  void SetCenter(const Vector3& center) { Write(center_, center); }
  float Radius() const { return radius_; }
  void SetRadius(float radius) { Write(radius_, radius); }

  // The radius goes in x; a sphere has no use for y and z.
  Shape LocalShape() const override { return {Shape::Sphere, center_, {radius_, 0, 0}}; }

  static void Describe(engine::Type& type);

 private:
  Vector3 center_;
  float radius_ = 0.5f;
};

}  // namespace engine
