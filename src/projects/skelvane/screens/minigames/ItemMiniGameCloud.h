#pragma once

#include "projects/skelvane/screens/minigames/ItemMiniGameButton.h"
#include "ui/lists/UIItemType.h"

namespace Morvik {

// One of the three clouds of breath.
class ItemMiniGameCloud : public ItemMiniGameButton {
 public:
  // With `true` it only stops answering.
  void Initialize(const Params& parameters) override;
  UIItemType ItemType() override { return UIItemType::ItemMGCloud; }

  static void Describe(engine::Type& type);
};

}  // namespace Morvik
