/*
 * Evaluates a curve by finding the two keys around a time and blending between them; the search
 * relies on the constructor having sorted the keys.
 */
#include "engine/maths/Curve.h"

#include <algorithm>
#include <utility>

namespace engine {

Curve::Curve(std::vector<Key> keys) : keys_(std::move(keys)) {
  std::stable_sort(keys_.begin(), keys_.end(), [](const Key& a, const Key& b) { return a.time < b.time; });
}

float Curve::At(float time) const {
  if (keys_.empty()) return 0;
  const auto next = std::upper_bound(keys_.begin(), keys_.end(), time,
                                     [](float t, const Key& key) { return t < key.time; });
  if (next == keys_.begin()) return next->value;
  const Key& a = *(next - 1);
  // From here b.time is later than `time` and a.time is not, so the length below can't be 0, even
  // where keys share a time.
  if (next == keys_.end()) return a.value;
  const Key& b = *next;

  // A cubic that has the wanted values and slopes at both keys.
  const float length = b.time - a.time;
  const float t = (time - a.time) / length;
  const float rest = 1 - t;
  return rest * rest * ((1 + 2 * t) * a.value + t * length * a.out) +
         t * t * ((1 + 2 * rest) * b.value - rest * length * b.in);
}

}  // namespace engine
