#pragma once

#include <cstdint>

#include "screens/shop/IItemStackElement.h"
#include "ui/lists/ListItem.h"

namespace engine {
class Image;
class TextGraphic;
class Toggle;
}  // namespace engine

namespace Morvik {

class IWeaponEntity;

// One weapon in the bar of those that the player has with him in a battle.
class ItemStackElement : public ListItem, public virtual IItemStackElement {
 public:
  Ref<engine::Toggle> toggle;
  Ref<engine::Image> icon;
  Ref<engine::TextGraphic> number;
  Ref<engine::Image> charge;

  // [weapon, its number as a text, its charge from 0 to 1]
  void Initialize(const Params& parameters) override;
  UIItemType ItemType() override { return UIItemType::ItemStackElement; }
  // That of its weapon.
  int32_t ID() override;
  void On(bool value) override;

  static void Describe(engine::Type& type);

 private:
  Ref<IWeaponEntity> weapon_;
};

}  // namespace Morvik
