#pragma once

#include "screens/wallet/ItemSkelvane.h"
#include "ui/lists/UIItemType.h"

namespace Morvik {

// Points at the pump button that is right next.
class ItemMiniGameBoat : public ItemSkelvane {
 public:
  UIItemType ItemType() override { return UIItemType::ItemMiniGameBoat; }

  static void Describe(engine::Type& type);
};

}  // namespace Morvik
