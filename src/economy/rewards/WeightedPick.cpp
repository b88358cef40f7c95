#include "economy/rewards/WeightedPick.h"

#include <algorithm>

#include "engine/scene/Client.h"

namespace Morvik {

int32_t WeightedPick(const std::vector<float>& weights) {
  float total = 0;
  for (float weight : weights) total += std::max(weight, 0.0f);
  float rest = engine::Client::Current().random.Float(0, total);
  int32_t lastPossible = -1;
  for (int32_t i = 0; i < std::ssize(weights); i++) {
    rest -= std::max(weights[i], 0.0f);
    if (rest <= 0) return i;
    if (weights[i] > 0) lastPossible = i;
  }
  // Rounding has left a little of the highest draws.
  return lastPossible;
}

}  // namespace Morvik
