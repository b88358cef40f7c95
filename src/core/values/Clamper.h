#pragma once

#include <cstdint>
#include <string>

#include "engine/maths/Vector2.h"
#include "engine/objects/Event.h"
#include "engine/objects/Object.h"

namespace engine {
class Dictionary;
class Type;
}  // namespace engine

namespace Morvik {

enum class SettingName : int32_t;

// A number between two bounds: a stat, a cooldown, an amount. All its holders share it by a Ref and see each
// change; Clone gives an independent one. Code may write the three numbers directly: that neither clamps nor
// notifies.
class Clamper : public engine::Object {
 public:
  float min = 0;
  float current = 1;
  float max = 1;
  // Gets what the operation that notifies tells.
  engine::Event<float> OnChangeCurrent;

  Clamper() = default;
  explicit Clamper(float value) : Clamper(0, value, value) {}
  Clamper(float current, float max) : Clamper(0, current, max) {}
  Clamper(float min, float current, float max) : min(min), current(current), max(max) {}
  explicit Clamper(const engine::Vector2& currentAndMax) : Clamper(currentAndMax.x, currentAndMax.y) {}
  Clamper(const Clamper&) = delete;
  Clamper& operator=(const Clamper&) = delete;
  static Clamper* Zero();

  // From 0 at `min` to 1 at `max`; outside of the bounds beyond that. 0 when there is nothing between them.
  float Percent() const;
  bool Minimum() const { return min >= current; }
  bool Peaked() const { return current >= max; }

  // Tells `current`.
  void Send();
  // Clamps, and tells the delta, even when nothing changes.
  void Increment(float delta);
  // Clamps, and tells the old value minus the wanted one.
  void Set(float current);
  // Doesn't clamp, and tells `current`.
  void SetByPercent(float percent);

  // None of these notifies.
  void Plus(float value);
  // Of the distance between the bounds.
  void AdditionByPercent(float value);
  // A random share of `max`, between the other's bounds.
  void AdditionByPercent(const Clamper& value);
  // When the bounds are crossed, the lower one wins.
  void Clamp();
  void Refresh() { current = max; }
  void Reset() { current = min; }
  void SetAll(float value) { Set(value, value, value); }
  void Set(float min, float current, float max);
  void Set(float current, float max) { Set(min, current, max); }
  void Set(const Clamper& value) { Set(value.min, value.current, value.max); }
  // Rounds all three up.
  void ToInt();

  float GetPercent(float percent) const { return min + (max - min) * percent; }
  // Between the bounds, both of them possible.
  float RandomValue() const;
  // A new one with the same numbers and without listeners.
  Clamper* Clone() const;
  engine::Dictionary* Serialize() const;
  void Deserealize(engine::Dictionary* dictionary);

  // All three numbers change, or just `current`; then it clamps.
  Clamper& operator+=(const Clamper& other);
  Clamper& operator-=(const Clamper& other);
  Clamper& operator*=(float factor);
  Clamper& operator/=(float factor);
  Clamper& operator+=(float value);
  Clamper& operator-=(float value) { return *this += -value; }
  // These would give a float and change nothing: write `a += b`, or `a.current + b.current`.
  void operator+(const Clamper&) const = delete;
  void operator-(const Clamper&) const = delete;
  operator float() const { return current; }
  operator engine::Vector2() const { return {current, max}; }

  // "5 | 10"
  std::string ToString() override;
  // With the unit of a stat: "36 km/h".
  std::string ToString(SettingName setting) const;
  // With `min`.
  std::string Info() const;

  static void Describe(engine::Type& type);
};

}  // namespace Morvik
