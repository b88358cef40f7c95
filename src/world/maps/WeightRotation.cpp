/*
 * Draws an id with a chance in proportion to its weight, then raises the weight of the others,
 * including those that weren't eligible. Without an eligible item nobody wins, yet all of them
 * gain.
 */
#include "world/maps/WeightRotation.h"

#include <algorithm>

#include "engine/scene/Client.h"

namespace Morvik {

std::optional<std::string> WeightRotation::GetRandom(const std::vector<std::string>& availables) {
  const auto isEligible = [&](const ItemWeight& item) {
    return availables.empty() || std::ranges::find(availables, item.Id) != availables.end();
  };
  float sum = 0;
  for (auto [id, item] : weights) {
    if (isEligible(item)) sum += item.Weight;
  }

  float rest = engine::Client::Current().random.Float(0, sum);
  std::optional<std::string> winner;
  // With weights 100, 200, 100 and a rest of 250, the first item leaves 150 and the second -50, so
  // the second wins. Afterwards all three weigh 200.
  for (auto [id, item] : weights) {
    if (!winner && isEligible(item) && (rest -= item.Weight) <= 0) {
      winner = id;
    } else {
      item.Weight += ItemWeight::step;
    }
  }
  return winner;
}

}  // namespace Morvik
