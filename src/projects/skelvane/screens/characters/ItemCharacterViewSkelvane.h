#pragma once

#include "ui/lists/ListItem.h"
#include "ui/lists/UIItemType.h"

namespace engine {
class Image;
class TextGraphic;
}  // namespace engine

namespace Morvik {

// A list item for a character that shows only what its template says.
class ItemCharacterViewSkelvane : public ListItem {
 public:
  Ref<engine::TextGraphic> nameText, recruitsAmountText;
  Ref<engine::Image> icon;

  UIItemType ItemType() override { return UIItemType::ItemCharacterView; }
  // Raises NotImplemented: its parent places it.
  void Move(int32_t index);

  static void Describe(engine::Type& type);
};

}  // namespace Morvik
