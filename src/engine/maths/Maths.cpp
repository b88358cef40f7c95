/*
 * Blends, steps and measures angles for numbers, vectors and rotations. The blends return their
 * end values untouched outside the factor's range, and the vector Slerp rests on the quaternion
 * one, which itself falls back to Lerp for near rotations. The angle functions use atan2, so the
 * lengths of the two directions cancel out and need not be 1.
 */
#include "engine/maths/Maths.h"

#include <algorithm>
#include <cmath>

namespace engine {

namespace {

template <class Vector>
Vector MoveVectorToward(const Vector& from, const Vector& target, float distance) {
  const Vector way = target - from;
  const float length = way.Length();
  // The test for 0 matters when the distance is negative: already at the target there is no
  // direction to leave in, and the division below would fail.
  if (length <= distance || length == 0) return target;
  return from + way * (distance / length);
}

}  // namespace

float Maths::LerpAngle(float from, float to, float factor) {
  return from + DeltaAngle(from, to) * Clamp01(factor);
}

Quaternion Maths::Lerp(const Quaternion& from, const Quaternion& to, float factor) {
  const float b = Clamp01(factor);
  const float a = 1 - b;
  // A rotation and its negative are the same, but only one of them is near.
  const float s = from.Dot(to) < 0 ? -b : b;
  return Quaternion{from.x * a + to.x * s, from.y * a + to.y * s, from.z * a + to.z * s,
                    from.w * a + to.w * s}
      .Normalized();
}

Quaternion Maths::Slerp(const Quaternion& from, const Quaternion& to, float factor) {
  // Written this way round so that a NaN factor also gives `from`.
  if (!(factor > 0)) return from;
  if (factor >= 1) return to;
  const float dot = from.Dot(to);
  const float cosine = std::abs(dot);
  // Here the rotations are less than about 4 degrees apart, and the sines below would come close
  // to 0. Over so short a way the straight blend hardly differs.
  if (cosine > 0.9995f) return Lerp(from, to, factor);
  const float angle = std::acos(cosine);
  // The usual division of both weights by the sine of the angle is left out, since normalising
  // removes any common factor.
  const float a = std::sin((1 - factor) * angle);
  const float b = std::sin(factor * angle) * (dot < 0 ? -1.0f : 1.0f);
  return Quaternion{from.x * a + to.x * b, from.y * a + to.y * b, from.z * a + to.z * b,
                    from.w * a + to.w * b}
      .Normalized();
}

Vector3 Maths::Slerp(const Vector3& from, const Vector3& to, float factor) {
  if (!(factor > 0)) return from;
  if (factor >= 1) return to;
  const Vector3 direction = from.Normalized();
  // What has no direction can only grow or shrink along the other one.
  if (direction == Vector3::Zero() || to.Normalized() == Vector3::Zero()) return Lerp(from, to, factor);
  // The turn is blended from the identity, so it carries only part of the way from one direction
  // to the other; the length is applied separately.
  const Quaternion turn = Slerp(Quaternion::Identity(), Quaternion::FromTo(from, to), factor);
  return turn * direction * LerpUnclamped(from.Length(), to.Length(), factor);
}

float Maths::MoveToward(float from, float target, float distance) {
  const float way = target - from;
  if (std::abs(way) <= distance || way == 0) return target;
  return from + (way > 0 ? distance : -distance);
}

Vector2 Maths::MoveToward(const Vector2& from, const Vector2& target, float distance) {
  return MoveVectorToward(from, target, distance);
}

Vector3 Maths::MoveToward(const Vector3& from, const Vector3& target, float distance) {
  return MoveVectorToward(from, target, distance);
}

// The remainder is taken to the nearest multiple of 360: from 350 to 10 the difference of -340
// becomes 20.
float Maths::DeltaAngle(float from, float to) { return std::remainder(to - from, 360.0f); }

float Maths::Angle(const Vector3& from, const Vector3& to) {
  return std::atan2(from.Cross(to).Length(), from.Dot(to)) * radiansToDegrees;
}

float Maths::SignedAngle(const Vector3& from, const Vector3& to, const Vector3& axis) {
  // The axis should have length 1, because its length scales only the first argument and so bends
  // the result.
  return std::atan2(axis.Dot(from.Cross(to)), from.Dot(to)) * radiansToDegrees;
}

float Maths::SignedAngle(const Vector2& from, const Vector2& to) {
  return std::atan2(from.x * to.y - from.y * to.x, from.Dot(to)) * radiansToDegrees;
}

bool Maths::Approximately(float a, float b) {
  return std::abs(a - b) <= 1e-6f * std::max({1.0f, std::abs(a), std::abs(b)});
}

// The processor's own rounding mode takes halves to the even neighbour.
float Maths::Round(float value) { return std::nearbyint(value); }
double Maths::Round(double value) { return std::nearbyint(value); }

}  // namespace engine
