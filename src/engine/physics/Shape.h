#pragma once

#include <cstdint>
#include <vector>

#include "engine/maths/Quaternion.h"
#include "engine/maths/Vector3.h"
#include "engine/physics/Bounds.h"

namespace engine {

class Mesh;
class Transform;

// The form and place of something solid, without dents or holes.
struct Shape {
  enum Kind : uint8_t { Box, Sphere, Capsule, Hull };

  Kind kind = Box;
  Vector3 center;
  Vector3 size;  // the edges of a box; a radius as x, a capsule's height as y; the scale of a hull
  const Mesh* mesh = nullptr;  // round whose vertices a hull is stretched
  Quaternion rotation = Quaternion::Identity();

  // Moved, turned and scaled with an object. What is round stays round.
  Shape InWorld(const Transform* transform) const;
  // Whether they differ only in their place, and by rounding.
  bool HasFormOf(const Shape& other) const;
  bool IsEmpty() const;  // a hull round nothing
  // Its corners; of what is round, points all over it.
  std::vector<Vector3> Points() const;
  engine::Bounds Bounds() const;

  friend bool operator==(const Shape&, const Shape&) = default;
};

}  // namespace engine
