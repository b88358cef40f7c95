/*
 * Keeps a rectangle in the plane and works out its corners; both setters end in Changed(), which
 * lists the collider for its space.
 */
#include "engine/physics/BoxCollider2D.h"

#include "engine/objects/Type.h"

namespace engine {

void BoxCollider2D::SetOffset(const Vector2& offset) {
  offset_ = offset;
  Changed();
}

void BoxCollider2D::SetSize(const Vector2& size) {
  size_ = size;
  Changed();
}

// Offset (1, 0) and size (2, 4) give (0, -2), (2, -2), (2, 2), (0, 2).
std::vector<Vector2> BoxCollider2D::Corners() const {
  const Vector2 half = size_ / 2;
  return {offset_ - half, offset_ + Vector2{half.x, -half.y}, offset_ + half,
          offset_ + Vector2{-half.x, half.y}};
}

void BoxCollider2D::Describe(engine::Type& type) {
  type.Field("offset", &BoxCollider2D::offset_);
  type.Field("size", &BoxCollider2D::size_);
}
ENGINE_TYPE(BoxCollider2D)

}  // namespace engine
