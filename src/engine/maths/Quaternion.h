#pragma once

#include "engine/maths/Vector3.h"

namespace engine {

// A rotation. Angles are in degrees and turn as seen in a left-handed world: a yaw of 90 turns Forward to
// Right. A default-made quaternion is all zero; it rotates nothing, like the identity.
struct Quaternion {
  float x = 0;
  float y = 0;
  float z = 0;
  float w = 0;

  static constexpr Quaternion Identity() { return {0, 0, 0, 1}; }
  // Turns about z, then x, then y, each time about the axes of the world.
  static Quaternion Euler(const Vector3& degrees);
  static Quaternion Euler(float x, float y, float z) { return Euler(Vector3{x, y, z}); }
  static Quaternion AngleAxis(float degrees, const Vector3& axis);
  // Turns Forward to `forward`, with Up as near to `up` as that allows. The identity when `forward` is zero.
  static Quaternion LookRotation(const Vector3& forward, const Vector3& up = Vector3::Up());
  // The shortest turn that brings the direction `from` to the direction `to`.
  static Quaternion FromTo(const Vector3& from, const Vector3& to);

  // Each angle in 0..360 (360 excluded): a yaw of -10 reads 350.
  Vector3 EulerAngles() const;
  constexpr Quaternion Inverse() const { return {-x, -y, -z, w}; }
  Quaternion Normalized() const;
  constexpr float Dot(const Quaternion& b) const { return x * b.x + y * b.y + z * b.z + w * b.w; }
  // Degrees of the turn that leads from one rotation to the other, 0 to 180.
  float AngleTo(const Quaternion& other) const;

  // The right factor turns first.
  friend constexpr Quaternion operator*(const Quaternion& a, const Quaternion& b) {
    return {a.w * b.x + a.x * b.w + a.y * b.z - a.z * b.y, a.w * b.y + a.y * b.w + a.z * b.x - a.x * b.z,
            a.w * b.z + a.z * b.w + a.x * b.y - a.y * b.x, a.w * b.w - a.x * b.x - a.y * b.y - a.z * b.z};
  }
  friend constexpr Vector3 operator*(const Quaternion& q, const Vector3& v) {
    const Vector3 axis = {q.x, q.y, q.z};
    const Vector3 t = axis.Cross(v) * 2;
    return v + t * q.w + axis.Cross(t);
  }
  friend constexpr bool operator==(const Quaternion&, const Quaternion&) = default;
};

}  // namespace engine
