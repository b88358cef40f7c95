#include "engine/maths/Quaternion.h"

#include <cmath>
#include <numbers>

namespace engine {

namespace {

constexpr double degree = std::numbers::pi / 180;

// Reads 0..360 from radians in -pi..pi.
float FullCircle(double radians) {
  const float degrees = static_cast<float>(radians / degree);
  if (degrees >= 0) return degrees;
  // The sum of 360 and a tiny negative angle rounds to 360, which must read 0.
  const float positive = degrees + 360;
  return positive < 360 ? positive : 0;
}

// From the axes of a rotated frame, which must be of length 1 and at right angles.
Quaternion FromAxes(const Vector3& right, const Vector3& up, const Vector3& forward) {
  const float trace = right.x + up.y + forward.z;
  Quaternion q;
  // Each case divides by the largest of the four components, so that none loses its digits.
  if (trace > 0) {
    q = {up.z - forward.y, forward.x - right.z, right.y - up.x, 1 + trace};
  } else if (right.x >= up.y && right.x >= forward.z) {
    q = {1 + right.x - up.y - forward.z, right.y + up.x, forward.x + right.z, up.z - forward.y};
  } else if (up.y >= forward.z) {
    q = {right.y + up.x, 1 + up.y - right.x - forward.z, up.z + forward.y, forward.x - right.z};
  } else {
    q = {forward.x + right.z, up.z + forward.y, 1 + forward.z - right.x - up.y, right.y - up.x};
  }
  return q.Normalized();
}

}  // namespace

// The product of the turns about y, x and z, written out: every animated bone needs one in each frame.
Quaternion Quaternion::Euler(const Vector3& degrees) {
  struct Half {
    explicit Half(float angle) {
      if (angle == 0) return;  // most things turn about one axis or two
      sine = static_cast<float>(std::sin(angle * degree / 2));
      cosine = static_cast<float>(std::cos(angle * degree / 2));
    }
    float sine = 0, cosine = 1;
  };
  const auto [sx, cx] = Half(degrees.x);
  const auto [sy, cy] = Half(degrees.y);
  const auto [sz, cz] = Half(degrees.z);
  const Quaternion yx{cy * sx, sy * cx, -sy * sx, cy * cx};
  return {yx.x * cz + yx.y * sz, yx.y * cz - yx.x * sz, yx.w * sz + yx.z * cz, yx.w * cz - yx.z * sz};
}

Quaternion Quaternion::AngleAxis(float degrees, const Vector3& axis) {
  const Vector3 unit = axis.Normalized();
  if (unit == Vector3::Zero()) return Identity();
  const double half = degrees * degree / 2;
  const Vector3 part = unit * static_cast<float>(std::sin(half));
  return {part.x, part.y, part.z, static_cast<float>(std::cos(half))};
}

Quaternion Quaternion::LookRotation(const Vector3& forward, const Vector3& up) {
  const Vector3 z = forward.Normalized();
  if (z == Vector3::Zero()) return Identity();
  const Vector3 x = up.Cross(z).Normalized();
  // Straight along `up` any side will do.
  if (x == Vector3::Zero()) return FromTo(Vector3::Forward(), z);
  return FromAxes(x, z.Cross(x), z);
}

Quaternion Quaternion::FromTo(const Vector3& from, const Vector3& to) {
  const Vector3 a = from.Normalized();
  const Vector3 b = to.Normalized();
  if (a == Vector3::Zero() || b == Vector3::Zero()) return Identity();
  const Vector3 middle = (a + b).Normalized();
  if (middle != Vector3::Zero()) {
    const Vector3 axis = a.Cross(middle);
    return Quaternion{axis.x, axis.y, axis.z, a.Dot(middle)}.Normalized();
  }
  // Opposite directions: half a turn about an axis at right angles, the upright one where there is a choice.
  const bool steep = std::abs(a.y) > 0.9f;
  const Vector3 side = a.Cross(steep ? Vector3::Right() : Vector3::Up());
  return AngleAxis(180, steep ? side : side.Cross(a));
}

Vector3 Quaternion::EulerAngles() const {
  // In double: near a pitch of 90 single precision would lose a good part of a degree.
  const double qx = x, qy = y, qz = z, qw = w;
  const double norm = qx * qx + qy * qy + qz * qz + qw * qw;
  if (!(norm > 0)) return {};
  const double s = 2 / norm;
  const double sinPitch = s * (qw * qx - qy * qz);
  const double forwardX = s * (qx * qz + qw * qy);
  const double forwardZ = 1 - s * (qx * qx + qy * qy);
  const double cosPitch = std::hypot(forwardX, forwardZ);
  const double pitch = std::atan2(sinPitch, cosPitch);
  if (cosPitch < 1e-4) {
    // Looking straight up or down, yaw and roll turn about the same line: all of it is told as yaw.
    const double rightX = 1 - s * (qy * qy + qz * qz);
    const double rightZ = s * (qx * qz - qw * qy);
    return {FullCircle(pitch), FullCircle(std::atan2(-rightZ, rightX)), 0};
  }
  return {FullCircle(pitch), FullCircle(std::atan2(forwardX, forwardZ)),
          FullCircle(std::atan2(s * (qx * qy + qw * qz), 1 - s * (qx * qx + qz * qz)))};
}

Quaternion Quaternion::Normalized() const {
  const float length = std::sqrt(Dot(*this));
  if (std::isinf(length)) return Identity();  // the quotients would all be 0, which is no rotation
  return length > 1e-10f ? Quaternion{x / length, y / length, z / length, w / length} : Identity();
}

float Quaternion::AngleTo(const Quaternion& other) const {
  const Quaternion turn = Inverse() * other;
  return static_cast<float>(2 * std::atan2(Vector3{turn.x, turn.y, turn.z}.Length(), std::abs(turn.w)) /
                            degree);
}

}  // namespace engine
