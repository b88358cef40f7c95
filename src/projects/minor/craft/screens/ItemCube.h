#pragma once

#include "ui/lists/ListItem.h"

namespace engine {
class Image;
class TextGraphic;
class Toggle;
}  // namespace engine

namespace Morvik {

class DataCube;

// A kind of cube. All that it shows may be missing.
class ItemCube : public ListItem {
 public:
  Ref<engine::TextGraphic> title, number;
  Ref<engine::Image> icon;
  Ref<engine::Toggle> toggle;

  // A DataCube, the ToggleGroup of all kinds, and its place.
  void Initialize(const Params& parameters) override;
  UIItemType ItemType() override;
  void UpdateInfo();

  static void Describe(engine::Type& type);

 private:
  void OnToogle(bool value);

  Ref<DataCube> dataCube_;
};

}  // namespace Morvik
