#pragma once

#include <cstdint>

#include "engine/objects/Object.h"
#include "engine/objects/Ref.h"

namespace Morvik {

class DataAbilityBase;

// An item that a unit carries in a match.
struct InventoryItemInBattle {
  Link<DataAbilityBase> Item;  // this device's record of it
  bool Crafted = false;        // it came from the player's stock, which its first use lowers by one
  int64_t Grade = 0;
};

}  // namespace Morvik
