#pragma once

#include "ui/lists/ListItem.h"

namespace engine {
class Image;
class SceneObject;
class TextGraphic;
}  // namespace engine

namespace Morvik {
class DataUnitPlimsk;
class DataUnitsPlimsk;
}  // namespace Morvik

namespace Morvik::UI {

// A skin with its name and picture. A click puts it on, once the painted boards have brought it.
class ItemSkinPlimsk : public ListItem {
 public:
  Ref<engine::TextGraphic> title;
  Ref<engine::Image> icon;
  Ref<engine::Image> check;            // marks the one that the rolling piece wears
  Ref<engine::SceneObject> lock;       // covers one that is still to come
  Ref<engine::TextGraphic> condition;  // and says after how many levels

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
