#pragma once

#include "ui/lists/ListItem.h"

namespace engine {
class Button;
class Image;
class TextGraphic;
}  // namespace engine

namespace Morvik {

// A button with a picture and a text, as its template has them.
class ItemSpecButtonDunmarrows : public ListItem {
 public:
  Ref<engine::Image> backImage, icon;
  Ref<engine::TextGraphic> text;
  Ref<engine::Button> button;

  UIItemType ItemType() override { return UIItemType::ItemSpecButton; }

  static void Describe(engine::Type& type);
};

}  // namespace Morvik
