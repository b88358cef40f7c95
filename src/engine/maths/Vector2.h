/*
 * Plain two-component arithmetic for the rest of the engine, held by value. The lengths all come
 * down to LengthSquared, and the compound operators to the binary ones, so each formula stands in
 * one place. Nothing here checks for zero divisors except Normalized.
 */
#pragma once

#include <cmath>

namespace engine {

struct Vector2 {
  float x = 0;
  float y = 0;

  static constexpr Vector2 Zero() { return {0, 0}; }
  static constexpr Vector2 One() { return {1, 1}; }
  static constexpr Vector2 Right() { return {1, 0}; }
  static constexpr Vector2 Left() { return {-1, 0}; }
  static constexpr Vector2 Up() { return {0, 1}; }
  static constexpr Vector2 Down() { return {0, -1}; }

  float Length() const { return std::sqrt(LengthSquared()); }
  // Needs no root, so it suits comparisons and constant expressions: {3, 4} gives 25, where Length
  // gives 5.
  constexpr float LengthSquared() const { return x * x + y * y; }
  float DistanceTo(Vector2 other) const { return (other - *this).Length(); }
  constexpr float Dot(Vector2 other) const { return x * other.x + y * other.y; }
  // Component by component.
  constexpr Vector2 Scaled(Vector2 factors) const { return {x * factors.x, y * factors.y}; }
  // Length 1, or zero when too short (0.00001) to have a direction.
  Vector2 Normalized() const {
    const float length = Length();
    // Testing the length first keeps a zero vector from being divided by zero. A NaN length fails
    // the comparison too and gives zero.
    return length > 1e-5f ? *this / length : Zero();
  }

  constexpr Vector2& operator+=(Vector2 b) { return *this = *this + b; }
  constexpr Vector2& operator-=(Vector2 b) { return *this = *this - b; }
  constexpr Vector2& operator*=(float k) { return *this = *this * k; }
  constexpr Vector2& operator/=(float k) { return *this = *this / k; }
  friend constexpr Vector2 operator-(Vector2 a) { return {-a.x, -a.y}; }
  friend constexpr Vector2 operator+(Vector2 a, Vector2 b) { return {a.x + b.x, a.y + b.y}; }
  friend constexpr Vector2 operator-(Vector2 a, Vector2 b) { return {a.x - b.x, a.y - b.y}; }
  friend constexpr Vector2 operator*(Vector2 a, float k) { return {a.x * k, a.y * k}; }
  friend constexpr Vector2 operator*(float k, Vector2 a) { return a * k; }
  // A k of 0 isn't caught: the components become infinite or NaN.
  friend constexpr Vector2 operator/(Vector2 a, float k) { return {a.x / k, a.y / k}; }
  // Exact; Maths::Approximately allows for rounding.
  friend constexpr bool operator==(const Vector2&, const Vector2&) = default;
};

}  // namespace engine
