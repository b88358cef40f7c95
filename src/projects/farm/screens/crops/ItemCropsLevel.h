#pragma once

#include "ui/lists/IUIItemRect.h"
#include "ui/lists/ListItem.h"
#include "ui/lists/UIItemType.h"

namespace engine {
class Image;
class TextGraphic;
}  // namespace engine

namespace Morvik {

// How many plants have reached a level. It gets the level, and that number as a text.
class ItemCropsLevel : public ListItem, public virtual IUIItemRect {
 public:
  Ref<engine::TextGraphic> value;
  Ref<engine::TextGraphic> text;
  Ref<engine::Image> icon;

  void Initialize(const Params& parameters) override;
  UIItemType ItemType() override { return UIItemType::ItemCropsLevel; }
  engine::Rectangle* Rect() override { return rectTransform; }

  static void Describe(engine::Type& type);
};

}  // namespace Morvik
