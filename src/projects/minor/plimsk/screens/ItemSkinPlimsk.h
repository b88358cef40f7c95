#pragma once

#include "ui/lists/ListItem.h"

namespace engine {
class Image;
class TextGraphic;
}  // namespace engine

namespace Morvik {
class DataUnitPlimsk;
}

namespace Morvik::UI {

// A skin with its name and picture.
class ItemSkinPlimsk : public ListItem {
 public:
  Ref<engine::TextGraphic> title;
  Ref<engine::Image> icon;

  void Initialize(const Params& parameters) override;
  UIItemType ItemType() override { return UIItemType::ItemObject; }

  static void Describe(engine::Type& type);

 private:
  Ref<DataUnitPlimsk> unit_;
};

}  // namespace Morvik::UI
