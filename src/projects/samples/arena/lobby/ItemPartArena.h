#pragma once

#include "screens/menus/ItemCustomizationSlot.h"

namespace Morvik::Samples {

// A row of the equipment in the player's language: the name of a part, in lower case, is the key of its text.
class ItemPartArena : public ItemCustomizationSlot {
 public:
  void UpdateInfo() override;
};

}  // namespace Morvik::Samples
