#pragma once

#include <string>

#include "engine/objects/Type.h"

namespace Morvik {

class DataLootBoxUniversal;

// What a box of the player is good for now. Of several that hold, the first counts.
enum class LootBoxState { Ready, Unlocking, BuyOnly, Locked, Missing };

// What the list, the info window and the panel ask about the player's boxes.
class LootBoxStates {
 public:
  static LootBoxState Of(DataLootBoxUniversal* box);
  // The player has at least one, locked or ready.
  static bool IsHeld(DataLootBoxUniversal* box);
  // It has no timer: it is bought, and opened at once.
  static bool IsBuyOnly(DataLootBoxUniversal* box);
  // Where only one box may unlock at a time and one does, shows the panel of that box and answers true.
  static bool ShowUnlockingBox();
  // "01:59:30"
  static std::string Clock(double seconds);
};

}  // namespace Morvik
