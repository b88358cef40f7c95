#pragma once

#include "ui/lists/ListItem.h"

namespace engine {
class Image;
class TextGraphic;
class Toggle;
}  // namespace engine

namespace Morvik {
class DataWeapon;
}  // namespace Morvik

namespace Morvik::HALVETIC {

// A weapon to choose. All that it shows may be missing.
class ItemWeaponHalvetic : public ListItem {
 public:
  Ref<engine::TextGraphic> title;
  Ref<engine::Image> icon;
  Ref<engine::Toggle> toggle;

  // A DataWeapon, and the ToggleGroup of all weapons.
  void Initialize(const Params& parameters) override;
  UIItemType ItemType() override { return UIItemType::ItemWeaponShop; }
  void UpdateInfo();

  static void Describe(engine::Type& type);

 private:
  void OnToogle(bool value);

  Ref<DataWeapon> dataWeapon_;
};

}  // namespace Morvik::HALVETIC
