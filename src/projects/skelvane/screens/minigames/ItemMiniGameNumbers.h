#pragma once

#include "projects/skelvane/screens/minigames/ItemMiniGameButton.h"
#include "ui/lists/UIItemType.h"

namespace engine {
class Image;
class TextGraphic;
}  // namespace engine

namespace Morvik {

// A numbered cell that closes when its time is up.
class ItemMiniGameNumbers : public ItemMiniGameButton {
 public:
  Ref<engine::Image> bgr;
  Ref<engine::Image> icon;  // its fill is the time left
  Ref<engine::TextGraphic> text;

  // Also takes its number, as the second whole number, and its seconds.
  void Initialize(const Params& parameters) override;
  UIItemType ItemType() override { return UIItemType::ItemMiniGameNumbers; }

  static void Describe(engine::Type& type);

 private:
  Routine RunOut();

  float time = 0;
  Routine timer_;
};

}  // namespace Morvik
