#pragma once

#include <cstdint>

#include "engine/maths/Quaternion.h"
#include "engine/maths/Vector2.h"
#include "engine/maths/Vector3.h"

namespace engine {

// Single precision throughout; angles are in degrees.
class Maths {
 public:
  static constexpr float degreesToRadians = 0.017453292f;
  static constexpr float radiansToDegrees = 57.29578f;

  // Unlike std::clamp this is defined for crossed limits (`max` wins) and gives `min` for NaN.
  template <class T>
  static constexpr T Clamp(T value, T min, T max) {
    const T raised = value > min ? value : min;
    return raised < max ? raised : max;
  }
  static constexpr float Clamp01(float value) { return Clamp(value, 0.0f, 1.0f); }

  // Numbers, vectors and colours. The factor is clamped to 0..1; at 1 the result is exactly `to`.
  template <class T>
  static constexpr T Lerp(const T& from, const T& to, float factor) {
    if (!(factor > 0)) return from;
    return factor < 1 ? LerpUnclamped(from, to, factor) : to;
  }
  template <class T>
  static constexpr T LerpUnclamped(const T& from, const T& to, float factor) {
    return from + (to - from) * factor;
  }
  // The shorter way round: from 350 to 10 leads through 360.
  static float LerpAngle(float from, float to, float factor);
  // Straight towards the other rotation and normalised: cheaper than Slerp, a little faster midway.
  static Quaternion Lerp(const Quaternion& from, const Quaternion& to, float factor);
  // Turns evenly, by the shorter way.
  static Quaternion Slerp(const Quaternion& from, const Quaternion& to, float factor);
  // Turns the direction evenly while the length changes evenly.
  static Vector3 Slerp(const Vector3& from, const Vector3& to, float factor);

  // Goes at most `distance` and ends exactly at the target. A negative distance leads away from it.
  static float MoveToward(float from, float target, float distance);
  static Vector2 MoveToward(const Vector2& from, const Vector2& target, float distance);
  static Vector3 MoveToward(const Vector3& from, const Vector3& target, float distance);

  // The angle to add to `from` to face the same way as `to`: -180 to 180.
  static float DeltaAngle(float from, float to);
  // 0 to 180; 0 when one of the directions is zero.
  static float Angle(const Vector3& from, const Vector3& to);
  // Seen against the axis: about Up, from Forward to Right is 90.
  static float SignedAngle(const Vector3& from, const Vector3& to, const Vector3& axis);
  // Counter-clockwise with y up: from Right to Up is 90.
  static float SignedAngle(const Vector2& from, const Vector2& to);

  // Equal but for rounding: within a millionth of the larger value, or of 1 where both are smaller.
  static bool Approximately(float a, float b);
  // Less than 0.00001 apart.
  static bool Approximately(const Vector2& a, const Vector2& b) { return (a - b).LengthSquared() < 1e-10f; }
  static bool Approximately(const Vector3& a, const Vector3& b) { return (a - b).LengthSquared() < 1e-10f; }

  // Cut toward zero; what is too large gives the nearest limit, NaN gives 0.
  static constexpr int32_t ToInt32(double value) {
    if (value >= 2147483647.0) return INT32_MAX;
    if (value <= -2147483648.0) return INT32_MIN;
    return value == value ? static_cast<int32_t>(value) : 0;
  }
  static constexpr int64_t ToInt64(double value) {
    if (value >= 9223372036854775808.0) return INT64_MAX;
    if (value <= -9223372036854775808.0) return INT64_MIN;
    return value == value ? static_cast<int64_t>(value) : 0;
  }
  // To the nearest whole number, halves to the even one: 2.5 gives 2, 3.5 gives 4.
  static float Round(float value);
  static double Round(double value);
  static int32_t RoundToInt32(double value) { return ToInt32(Round(value)); }
};

}  // namespace engine
