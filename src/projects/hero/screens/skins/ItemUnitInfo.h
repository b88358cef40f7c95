#pragma once

#include <string>
#include <vector>

#include "ui/lists/ListItem.h"

namespace engine {
class Image;
class Sprite;
}  // namespace engine

namespace Morvik {

class DataUnitHero;
class ItemWeaponHero;

// A skin in detail, with its weapons.
class ItemUnitInfo : public ListItem {
 public:
  std::vector<Ref<engine::Rectangle>> weaponsPlacers;  // for one weapon each
  Ref<engine::Image> lockImage;
  Ref<engine::Image> skinIcon;
  Ref<engine::Sprite> defaultUnitSprite;  // for a skin without a picture

  void Initialize(const Params& parameters) override;
  UIItemType ItemType() override { return UIItemType::ItemUnitInfo; }
  int32_t ID() override { return InstanceId(); }
  void UpdateItem(DataUnitHero* skin);
  // The reference id of the skin.
  std::string DataId();

  static void Describe(engine::Type& type);

 private:
  void UpdateWeapons();

  Ref<DataUnitHero> dataUnit_;
  std::vector<Ref<ItemWeaponHero>> weaponItems_;
};

}  // namespace Morvik
