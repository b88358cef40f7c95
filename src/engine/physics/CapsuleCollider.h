#pragma once

#include "engine/physics/Collider3D.h"

namespace engine {

// An upright cylinder with a half sphere at each end.
class CapsuleCollider : public Collider3D {
 public:
  const Vector3& Center() const { return center_; }
  void SetCenter(const Vector3& center) { Write(center_, center); }
  float Radius() const { return radius_; }
  void SetRadius(float radius) { Write(radius_, radius); }
  float Height() const { return height_; }  // with both ends
  void SetHeight(float height) { Write(height_, height); }

  Shape LocalShape() const override { return {Shape::Capsule, center_, {radius_, height_, 0}}; }

  static void Describe(engine::Type& type);

 private:
  Vector3 center_;
  float radius_ = 0.5f;
  float height_ = 2;
};

}  // namespace engine
