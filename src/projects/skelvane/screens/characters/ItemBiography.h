#pragma once

#include "ui/lists/IUIItemRect.h"
#include "ui/lists/ListItem.h"
#include "ui/lists/UIItemType.h"

namespace engine {
class Rectangle;
class TextGraphic;
}  // namespace engine

namespace Morvik {

// One chapter of a character's biography.
class ItemBiography : public ListItem, public virtual IUIItemRect {
 public:
  Ref<engine::TextGraphic> text;

  // Takes the key of the chapter's text.
  void Initialize(const Params& parameters) override;
  UIItemType ItemType() override { return UIItemType::ItemBiography; }
  engine::Rectangle* Rect() override;

  static void Describe(engine::Type& type);
};

}  // namespace Morvik
