#pragma once

#include <cstdint>
#include <string>

#include "engine/objects/Map.h"
#include "engine/objects/Object.h"

namespace Morvik {

// The items that a unit carries in a match.
class IUnitInventory : public virtual engine::Interface {
 public:
  virtual void Use(const std::string& itemId) = 0;
  // Those with which it was spawned: their grades by their ids.
  virtual void Grant(const engine::Map<std::string, int64_t>& grant) = 0;
};

}  // namespace Morvik
