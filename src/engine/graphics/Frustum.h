#pragma once

#include <algorithm>
#include <cmath>
#include <iterator>

#include "engine/maths/Matrix.h"
#include "engine/maths/Projection.h"
#include "engine/maths/Vector3.h"
#include "engine/maths/Vector4.h"

namespace engine {

// The part of the world that a viewer has in sight.
class Frustum {
 public:
  // `frame` is the viewer's placement, without a scale.
  Frustum(const Matrix& frame, const Projection& projection);

  // The projection for points of the world.
  const Projection& FromWorld() const { return fromWorld_; }
  // Whether some of a sphere may lie in it.
  bool Touches(const Vector3& center, float radius) const {
    const Vector4 point = {center.x, center.y, center.z, 1};
    return std::all_of(std::begin(planes_), std::end(planes_),
                       [&](const Vector4& plane) { return plane.Dot(point) >= -radius; });
  }

 private:
  Projection fromWorld_;
  Vector4 planes_[6];  // facing inwards
};

// By how much a placement enlarges the sphere round something.
inline float LargestScale(const Matrix& world) {
  return std::sqrt(
      std::max({world.right.LengthSquared(), world.up.LengthSquared(), world.forward.LengthSquared()}));
}

}  // namespace engine
