#pragma once

#include <cstdint>
#include <optional>
#include <string>
#include <vector>

#include "engine/objects/Map.h"

namespace Morvik {

struct ItemWeight {
  static constexpr float step = 100;

  std::string Id;
  float Weight = step;
};

// Draws items by weight, where each draw makes all but its winner more likely.
class WeightRotation {
 public:
  // In the order in which they first came, which is that of a draw.
  engine::Map<std::string, ItemWeight> weights;

  // One that is there begins anew.
  void AddItem(const std::string& id) { weights.set(id, {id}); }
  int32_t Count() const { return static_cast<int32_t>(weights.size()); }
  bool Contains(const std::string& id) const { return weights.contains(id); }
  // Among these only, unless the list is empty. Nothing when it names no item.
  std::optional<std::string> GetRandom(const std::vector<std::string>& availables);
};

}  // namespace Morvik
