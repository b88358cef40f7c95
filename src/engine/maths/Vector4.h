/*
 * Four-component arithmetic in which w is treated just like the other three, with no division by
 * it and no special meaning.
 */
#pragma once

namespace engine {

struct Vector4 {
  float x = 0;
  float y = 0;
  float z = 0;
  float w = 0;

  // With itself it gives the squared length, for which there is no method here.
  constexpr float Dot(const Vector4& b) const { return x * b.x + y * b.y + z * b.z + w * b.w; }

  friend constexpr Vector4 operator-(const Vector4& a) { return {-a.x, -a.y, -a.z, -a.w}; }
  friend constexpr Vector4 operator+(const Vector4& a, const Vector4& b) {
    return {a.x + b.x, a.y + b.y, a.z + b.z, a.w + b.w};
  }
  friend constexpr Vector4 operator-(const Vector4& a, const Vector4& b) {
    return {a.x - b.x, a.y - b.y, a.z - b.z, a.w - b.w};
  }
  friend constexpr Vector4 operator*(const Vector4& a, float k) {
    return {a.x * k, a.y * k, a.z * k, a.w * k};
  }
  friend constexpr Vector4 operator*(float k, const Vector4& a) { return a * k; }
  friend constexpr Vector4 operator/(const Vector4& a, float k) {
    return {a.x / k, a.y / k, a.z / k, a.w / k};
  }
  // Compares the components exactly, without leeway for rounding; a NaN makes a vector unequal
  // even to itself.
  friend constexpr bool operator==(const Vector4&, const Vector4&) = default;
};

}  // namespace engine
