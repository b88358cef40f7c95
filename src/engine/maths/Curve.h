#pragma once

#include <vector>

namespace engine {

// An authored function of time: smooth between its keys, constant before the first and after the last.
class Curve {
 public:
  struct Key {
    float time = 0;
    float value = 0;
    // Slopes (value per unit of time) with which the curve reaches the key and leaves it.
    float in = 0;
    float out = 0;

    friend bool operator==(const Key&, const Key&) = default;
  };

  Curve() = default;
  // Sorts the keys by time. Where two share a time the value jumps to that of the later one.
  explicit Curve(std::vector<Key> keys);

  const std::vector<Key>& Keys() const { return keys_; }
  // 0 without keys.
  float At(float time) const;
  // Time of the last key, 0 without keys.
  float End() const { return keys_.empty() ? 0 : keys_.back().time; }

  friend bool operator==(const Curve&, const Curve&) = default;

 private:
  std::vector<Key> keys_;
};

}  // namespace engine
