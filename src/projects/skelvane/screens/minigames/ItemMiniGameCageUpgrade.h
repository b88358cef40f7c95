#pragma once

#include "screens/wallet/ItemSkelvane.h"
#include "ui/lists/UIItemType.h"

namespace Morvik {

// An arrow of the strip that upgrades a cage.
class ItemMiniGameCageUpgrade : public ItemSkelvane {
 public:
  // Takes whether it asks for the second button, which is how it is authored.
  void Initialize(const Params& parameters) override;
  UIItemType ItemType() override { return UIItemType::ItemMGCageUpgrade; }

  static void Describe(engine::Type& type);
};

}  // namespace Morvik
