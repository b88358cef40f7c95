#pragma once

#include "engine/maths/Quaternion.h"
#include "engine/maths/Vector3.h"

namespace engine {

// A placement in space: where the three axes of a local frame point to (with their scale) and where its
// origin lies. It may be skewed, which a position, a rotation and a scale can't tell.
struct Matrix {
  Vector3 right;
  Vector3 up;
  Vector3 forward;
  Vector3 position;

  static constexpr Matrix Identity() {
    return {Vector3::Right(), Vector3::Up(), Vector3::Forward(), Vector3::Zero()};
  }
  static constexpr Matrix From(const Vector3& position, const Quaternion& rotation, const Vector3& scale) {
    return {rotation * Vector3::Right() * scale.x, rotation * Vector3::Up() * scale.y,
            rotation * Vector3::Forward() * scale.z, position};
  }

  constexpr Vector3 TransformPoint(const Vector3& point) const { return position + TransformVector(point); }
  // Turns and scales, but doesn't move.
  constexpr Vector3 TransformVector(const Vector3& vector) const {
    return right * vector.x + up * vector.y + forward * vector.z;
  }
  // Leads back from outside to the local frame. Whatever a scale of 0 has made flat comes back as 0.
  Matrix Inverse() const;

  // The right factor acts first: parent * child.
  friend constexpr Matrix operator*(const Matrix& a, const Matrix& b) {
    return {a.TransformVector(b.right), a.TransformVector(b.up), a.TransformVector(b.forward),
            a.TransformPoint(b.position)};
  }
  friend constexpr bool operator==(const Matrix&, const Matrix&) = default;
};

}  // namespace engine
