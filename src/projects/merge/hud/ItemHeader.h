#pragma once

#include "ui/lists/ListItem.h"

namespace engine {
class Button;
class TextGraphic;
}  // namespace engine

namespace Morvik {

class UIButtonSetPage;

// A title with a button that leads to a page.
class ItemHeader : public ListItem {
 public:
  Ref<UIButtonSetPage> button;
  Ref<engine::TextGraphic> text;

  // Takes the key of the title and the page, which may be None.
  void Initialize(const Params& parameters) override;
  UIItemType ItemType() override { return UIItemType::ItemHeader; }
  engine::Button* HeaderButton() const;

  static void Describe(engine::Type& type);
};

}  // namespace Morvik
