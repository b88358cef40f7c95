#pragma once

#include "ui/lists/ListItem.h"

namespace engine {
class Image;
class TextGraphic;
}  // namespace engine

namespace Morvik {

// A reward on the wheel.
class ItemSpinDunmarrows : public ListItem {
 public:
  Ref<engine::TextGraphic> priceText;
  Ref<engine::Image> valutaIcon;

  // Takes the reward.
  void Initialize(const Params& parameters) override;
  UIItemType ItemType() override { return UIItemType::ItemSpin; }
  void SetValue(const std::string& text);

  static void Describe(engine::Type& type);
};

}  // namespace Morvik
