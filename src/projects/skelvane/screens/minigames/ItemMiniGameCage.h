#pragma once

#include "projects/skelvane/screens/minigames/ItemMiniGameButton.h"
#include "ui/lists/UIItemType.h"

namespace engine {
class Image;
}  // namespace engine

namespace Morvik {

// A cell of the memory grid.
class ItemMiniGameCage : public ItemMiniGameButton {
 public:
  Ref<engine::Image> icon;  // the mark

  // Also takes whether it is marked.
  void Initialize(const Params& parameters) override;
  UIItemType ItemType() override { return UIItemType::ItemMiniGameCage; }

  static void Describe(engine::Type& type);

 private:
  bool filled = false;
};

}  // namespace Morvik
