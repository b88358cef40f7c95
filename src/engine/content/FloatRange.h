#pragma once

namespace engine {

class Type;

// The numbers from `min` to `max`. Content writes [min, max], or a single number for both.
struct FloatRange {
  float min = 0;
  float max = 0;

  FloatRange() = default;
  FloatRange(float both) : min(both), max(both) {}
  FloatRange(float min, float max) : min(min), max(max) {}

  // From `min` at 0 to `max` at 1.
  float At(float part) const { return min + (max - min) * part; }

  static void Describe(engine::Type& type);
  friend bool operator==(const FloatRange&, const FloatRange&) = default;
};

}  // namespace engine
