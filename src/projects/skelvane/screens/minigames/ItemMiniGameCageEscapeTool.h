#pragma once

#include "screens/wallet/ItemSkelvane.h"
#include "ui/lists/UIItemType.h"

namespace Morvik {

// A mark on the strip of the prisoner's rhythm game.
class ItemMiniGameCageEscapeTool : public ItemSkelvane {
 public:
  UIItemType ItemType() override { return UIItemType::ItemMiniGameCageEscapeTool; }

  static void Describe(engine::Type& type);
};

}  // namespace Morvik
