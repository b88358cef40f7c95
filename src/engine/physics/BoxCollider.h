/*
 * A box described in its object's own space. Its setters go through Write(), so a new value also
 * marks the collider as changed.
 */
#pragma once

#include "engine/physics/Collider3D.h"

namespace engine {

class BoxCollider : public Collider3D {
 public:
  const Vector3& Center() const { return center_; }
  void SetCenter(const Vector3& center) { Write(center_, center); }
  const Vector3& Size() const { return size_; }  // the lengths of its edges
  void SetSize(const Vector3& size) { Write(size_, size); }

  Shape LocalShape() const override { return {Shape::Box, center_, size_}; }

  static void Describe(engine::Type& type);

 private:
  Vector3 center_;
  // Never written directly from outside, since the change would go unnoticed.
  Vector3 size_ = Vector3::One();
};

}  // namespace engine
