#pragma once

#include "projects/minor/textbox/ItemQuenmar.h"
#include "ui/lists/UIItemType.h"

namespace engine {
class Image;
class TextGraphic;
}  // namespace engine

namespace Morvik::UI::QUENMAR {

// A tile of the menu. It takes a QuenmarMenu beside its place and its size.
class ItemMenuQuenmar : public ItemQuenmar {
 public:
  Ref<engine::TextGraphic> text;
  Ref<engine::Image> icon;  // of UI/Icons/Menu, by the name of the tile

  void Initialize(const Params& parameters) override;
  UIItemType ItemType() override { return UIItemType::ItemMenu; }
  // The icon is above the text, or to the left of it where the tile is too low for both.
  void Resize(const engine::Vector2& size);

  static void Describe(engine::Type& type);
};

}  // namespace Morvik::UI::QUENMAR
