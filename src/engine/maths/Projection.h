#pragma once

#include "engine/maths/Vector2.h"
#include "engine/maths/Vector3.h"
#include "engine/maths/Vector4.h"

namespace engine {

// How a camera maps what it sees: a 4x4 matrix, read and written by [row][column]. It turns a point of the
// camera's own frame (x right, y up, z forward, 1) into x, y, depth (0 near to 1 far) and a divisor.
struct Projection {
  float rows[4][4] = {};

  // `fieldOfView` is the vertical angle in degrees, `aspect` the width for a height of 1.
  static Projection Perspective(float fieldOfView, float aspect, float nearPlane, float farPlane);
  // `size` is half the height that is seen.
  static Projection Orthographic(float size, float aspect, float nearPlane, float farPlane);

  constexpr float* operator[](int row) { return rows[row]; }
  constexpr const float* operator[](int row) const { return rows[row]; }

  // x, y and depth, still to be divided by w.
  Vector4 Apply(const Vector3& point) const;
  // From the camera's frame to the screen: x and y run from -1 to 1, left to right and bottom to top. For a
  // point behind a perspective camera the picture is turned round, so look at the point's z first.
  Vector2 Project(const Vector3& point) const;
  // The point of the camera's frame that lies `depth` in front of the camera and is seen at `screen`.
  Vector3 Unproject(Vector2 screen, float depth) const;

  friend constexpr bool operator==(const Projection&, const Projection&) = default;
};

}  // namespace engine
