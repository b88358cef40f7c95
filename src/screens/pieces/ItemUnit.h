#pragma once

#include <cstdint>
#include <string>

#include "ui/lists/ListItem.h"
#include "ui/lists/UIItemType.h"

namespace engine {
class Image;
class TextGraphic;
}  // namespace engine

namespace Morvik {

// A unit in a row of them: its name and its picture.
class ItemUnit : public ListItem {
 public:
  Ref<engine::TextGraphic> title;
  Ref<engine::Image> icon;

  // [place, key of the name, picture]
  void Initialize(const Params& parameters) override;
  UIItemType ItemType() override { return UIItemType::ItemUnit; }

  using ListItem::Init;
  // The picture stands in "Textures/Units/".
  void Init(int32_t index, const std::string& nameKey, const std::string& sprite);
  // To the right of so many others.
  void Move(int32_t index) { PlaceInRow(index); }

  static void Describe(engine::Type& type);
};

}  // namespace Morvik
