/*
 * A rectangle along its object's axes, kept as middle and size and turned into corners on demand,
 * so the two can't disagree.
 */
#pragma once

#include "engine/physics/Collider2D.h"

namespace engine {

class BoxCollider2D : public Collider2D {
 public:
  const Vector2& Offset() const { return offset_; }  // of its middle
  void SetOffset(const Vector2& offset);
  const Vector2& Size() const { return size_; }
  void SetSize(const Vector2& size);

  std::vector<Vector2> Corners() const override;

  static void Describe(engine::Type& type);

 private:
  Vector2 offset_;
  Vector2 size_ = {1, 1};
};

}  // namespace engine
