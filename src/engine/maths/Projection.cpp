/*
 * Builds the matrices of both camera kinds and leads points through them in either direction.
 * Apply() gives the undivided result, Project() divides it by w, and Unproject() undoes that for a
 * known depth. In a perspective matrix w is the point's z, in an orthographic one it is 1.
 */
#include "engine/maths/Projection.h"

#include <cmath>
#include <numbers>

namespace engine {

Projection Projection::Perspective(float fieldOfView, float aspect, float nearPlane, float farPlane) {
  // Dividing by 360 both halves the angle and turns it into radians: 90 degrees give tan(45) and a
  // scale of 1.
  const float scale = 1 / std::tan(fieldOfView * std::numbers::pi_v<float> / 360);
  // Chosen so that depth after the division by z runs from 0 to 1: with planes at 1 and 101 the
  // range is 1.01, and z = 101 gives 102.01 - 1.01 = 101, divided by 101.
  const float range = farPlane / (farPlane - nearPlane);
  return {{{scale / aspect, 0, 0, 0}, {0, scale, 0, 0}, {0, 0, range, -nearPlane * range}, {0, 0, 1, 0}}};
}

Projection Projection::Orthographic(float size, float aspect, float nearPlane, float farPlane) {
  const float range = 1 / (farPlane - nearPlane);
  return {
      {{1 / (size * aspect), 0, 0, 0}, {0, 1 / size, 0, 0}, {0, 0, range, -nearPlane * range}, {0, 0, 0, 1}}};
}

Vector4 Projection::Apply(const Vector3& point) const {
  auto row = [&](int i) {
    return rows[i][0] * point.x + rows[i][1] * point.y + rows[i][2] * point.z + rows[i][3];
  };
  return {row(0), row(1), row(2), row(3)};
}

Vector2 Projection::Project(const Vector3& point) const {
  const Vector4 result = Apply(point);
  // In the plane of the camera itself a point has no place on the screen.
  if (result.w == 0) return {};
  return {result.x / result.w, result.y / result.w};
}

Vector3 Projection::Unproject(Vector2 screen, float depth) const {
  // Project() with a known z, solved for x and y.
  float a[2][3];
  const float at[2] = {screen.x, screen.y};
  for (int i = 0; i < 2; ++i) {
    for (int column = 0; column < 2; ++column) a[i][column] = rows[i][column] - at[i] * rows[3][column];
    // Multiplying the screen position by w leaves two linear equations in x and y; what depends
    // only on the depth moves to the right-hand side.
    a[i][2] = at[i] * (rows[3][2] * depth + rows[3][3]) - rows[i][2] * depth - rows[i][3];
  }
  const float determinant = a[0][0] * a[1][1] - a[0][1] * a[1][0];
  if (determinant == 0) return {0, 0, depth};
  return {(a[0][2] * a[1][1] - a[0][1] * a[1][2]) / determinant,
          (a[0][0] * a[1][2] - a[0][2] * a[1][0]) / determinant, depth};
}

}  // namespace engine
