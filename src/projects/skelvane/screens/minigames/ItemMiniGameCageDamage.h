#pragma once

#include "projects/skelvane/screens/minigames/ItemMiniGameButton.h"
#include "ui/lists/UIItemType.h"

namespace engine {
class Image;
}  // namespace engine

namespace Morvik {

// A symbol on the ring with which the hunter locks a cage.
class ItemMiniGameCageDamage : public ItemMiniGameButton {
 public:
  Ref<engine::Image> arrow;

  // Also takes the angle that keeps it upright, and its sprite.
  void Initialize(const Params& parameters) override;
  UIItemType ItemType() override { return UIItemType::ItemMiniGameCageDamage; }

  static void Describe(engine::Type& type);
};

}  // namespace Morvik
