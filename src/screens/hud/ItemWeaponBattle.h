#pragma once

#include "ui/lists/ListItem.h"

namespace engine {
class Image;
class TextGraphic;
}  // namespace engine

namespace Morvik {

// The card of a weapon, with the rounds that it has when the card is made. All widgets may be left out.
class ItemWeaponBattle : public ListItem {
 public:
  Ref<engine::Image> icon;
  Ref<engine::TextGraphic> title;
  Ref<engine::TextGraphic> cage;
  Ref<engine::TextGraphic> ammunition;

  // [IWeaponBehaviour]
  void Initialize(const Params& parameters) override;
  UIItemType ItemType() override { return UIItemType::ItemWeaponBattle; }

  static void Describe(engine::Type& type);
};

}  // namespace Morvik
