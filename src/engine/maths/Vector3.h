/*
 * Three-component arithmetic for places, directions and scales, built like Vector2: lengths rest
 * on LengthSquared, compound operators on the binary ones. From and XY go between the two types;
 * XY drops z. The order of factors matters in Cross alone among the products.
 */
#pragma once

#include <cmath>

#include "engine/maths/Vector2.h"

namespace engine {

// World axes are left-handed: x right, y up, z forward.
struct Vector3 {
  // The three floats must stay in this order with nothing before or between them: NavigationMesh
  // hands Detour the address of x as an array of three.
  float x = 0;
  float y = 0;
  float z = 0;

  static constexpr Vector3 Zero() { return {0, 0, 0}; }
  static constexpr Vector3 One() { return {1, 1, 1}; }
  static constexpr Vector3 Right() { return {1, 0, 0}; }
  static constexpr Vector3 Left() { return {-1, 0, 0}; }
  static constexpr Vector3 Up() { return {0, 1, 0}; }
  static constexpr Vector3 Down() { return {0, -1, 0}; }
  static constexpr Vector3 Forward() { return {0, 0, 1}; }
  static constexpr Vector3 Back() { return {0, 0, -1}; }
  static constexpr Vector3 From(Vector2 xy, float z = 0) { return {xy.x, xy.y, z}; }

  constexpr Vector2 XY() const { return {x, y}; }
  float Length() const { return std::sqrt(LengthSquared()); }
  constexpr float LengthSquared() const { return x * x + y * y + z * z; }
  float DistanceTo(const Vector3& other) const { return (other - *this).Length(); }
  constexpr float Dot(const Vector3& other) const { return x * other.x + y * other.y + z * other.z; }
  // Right x Up is Forward.
  constexpr Vector3 Cross(const Vector3& b) const {
    // {1, 0, 0} x {0, 1, 0} gives {0, 0, 1}. Swapping the factors turns the sign of the result
    // round, so Up x Forward is Right, but Forward x Up is Left.
    return {y * b.z - z * b.y, z * b.x - x * b.z, x * b.y - y * b.x};
  }
  // Component by component.
  constexpr Vector3 Scaled(const Vector3& factors) const {
    return {x * factors.x, y * factors.y, z * factors.z};
  }
  // Length 1, or zero when too short (0.00001) to have a direction.
  Vector3 Normalized() const {
    const float length = Length();
    return length > 1e-5f ? *this / length : Zero();
  }

  // The sum is complete before it is assigned, so b may be this very vector, although it comes by
  // reference.
  constexpr Vector3& operator+=(const Vector3& b) { return *this = *this + b; }
  constexpr Vector3& operator-=(const Vector3& b) { return *this = *this - b; }
  constexpr Vector3& operator*=(float k) { return *this = *this * k; }
  constexpr Vector3& operator/=(float k) { return *this = *this / k; }
  friend constexpr Vector3 operator-(const Vector3& a) { return {-a.x, -a.y, -a.z}; }
  friend constexpr Vector3 operator+(const Vector3& a, const Vector3& b) {
    return {a.x + b.x, a.y + b.y, a.z + b.z};
  }
  friend constexpr Vector3 operator-(const Vector3& a, const Vector3& b) {
    return {a.x - b.x, a.y - b.y, a.z - b.z};
  }
  friend constexpr Vector3 operator*(const Vector3& a, float k) { return {a.x * k, a.y * k, a.z * k}; }
  friend constexpr Vector3 operator*(float k, const Vector3& a) { return a * k; }
  friend constexpr Vector3 operator/(const Vector3& a, float k) { return {a.x / k, a.y / k, a.z / k}; }
  // Exact; Maths::Approximately allows for rounding.
  friend constexpr bool operator==(const Vector3&, const Vector3&) = default;
};

}  // namespace engine
