/*
 * Holds a colour as four floats, with named constants and arithmetic that works channel by
 * channel, alpha included. Nothing is clamped, so sums and differences may leave the range 0 to 1.
 * Adding, subtracting and scaling by a number are together what Maths::Lerp needs to blend two
 * colours.
 */
#pragma once

namespace engine {

// Channels run from 0 to 1; alpha 1 is opaque.
struct Color {
  float r = 0;
  float g = 0;
  float b = 0;
  float a = 0;

  static constexpr Color White() { return {1, 1, 1, 1}; }
  static constexpr Color Black() { return {0, 0, 0, 1}; }
  static constexpr Color Gray() { return {0.5f, 0.5f, 0.5f, 1}; }
  static constexpr Color Red() { return {1, 0, 0, 1}; }
  static constexpr Color Green() { return {0, 1, 0, 1}; }
  static constexpr Color Blue() { return {0, 0, 1, 1}; }
  static constexpr Color Yellow() { return {1, 1, 0, 1}; }
  static constexpr Color Cyan() { return {0, 1, 1, 1}; }
  static constexpr Color Magenta() { return {1, 0, 1, 1}; }
  static constexpr Color Clear() { return {0, 0, 0, 0}; }

  constexpr Color WithAlpha(float alpha) const { return {r, g, b, alpha}; }

  friend constexpr Color operator+(const Color& x, const Color& y) {
    return {x.r + y.r, x.g + y.g, x.b + y.b, x.a + y.a};
  }
  friend constexpr Color operator-(const Color& x, const Color& y) {
    return {x.r - y.r, x.g - y.g, x.b - y.b, x.a - y.a};
  }
  // Tints channel by channel.
  friend constexpr Color operator*(const Color& x, const Color& y) {
    return {x.r * y.r, x.g * y.g, x.b * y.b, x.a * y.a};
  }
  // Alpha is scaled too: White() * 0.5f is half transparent as well as grey. WithAlpha() puts the
  // opacity back.
  friend constexpr Color operator*(const Color& x, float k) { return {x.r * k, x.g * k, x.b * k, x.a * k}; }
  friend constexpr bool operator==(const Color&, const Color&) = default;
};

}  // namespace engine
