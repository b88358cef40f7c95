#pragma once

#include "ui/lists/ListItem.h"

namespace engine {
class Image;
class TextGraphic;
}  // namespace engine

namespace Morvik {
class DataUnitPlimsk;
class DataUnitsPlimsk;
}  // namespace Morvik

namespace Morvik::UI {

// A skin with its name and picture. A click puts it on; they are all free to choose.
class ItemSkinPlimsk : public ListItem {
 public:
  Ref<engine::TextGraphic> title;
  Ref<engine::Image> icon;
  Ref<engine::Image> check;  // marks the one that the rolling piece wears

  void Initialize(const Params& parameters) override;
  UIItemType ItemType() override { return UIItemType::ItemObject; }
  void OnClick();

  static void Describe(engine::Type& type);

 private:
  DataUnitsPlimsk* Units();
  void UpdateCheck();

  Ref<DataUnitPlimsk> unit_;
};

}  // namespace Morvik::UI
