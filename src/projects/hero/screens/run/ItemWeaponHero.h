#pragma once

#include "ui/lists/ListItem.h"

namespace engine {
class Button;
class Group;
class Image;
class Sprite;
class TextGraphic;
}  // namespace engine

namespace Morvik {

class DataWeaponHero;

// A weapon of a skin. A press during a run makes the hero take it.
class ItemWeaponHero : public ListItem {
 public:
  Ref<engine::Button> weaponButton;
  Ref<engine::Group> canvasGR;
  Ref<engine::Image> imageBG;
  Ref<engine::Image> weaponIcon;
  Ref<engine::TextGraphic> weaponLevelLabel;
  Ref<engine::Rectangle> weaponLevelPlacer;
  Ref<engine::Sprite> disabledWeapon;  // behind one that he hasn't got
  Ref<engine::Sprite> enabledWeapon;
  Ref<engine::Sprite> selectedWeapon;

  // Takes the weapon, and true where it is only shown.
  void Initialize(const Params& parameters) override;
  UIItemType ItemType() override { return UIItemType::ItemWeaponBattle; }
  int32_t ID() override { return InstanceId(); }
  void SetActive(bool state);

  static void Describe(engine::Type& type);

 protected:
  void WhenStarted() override;

 private:
  void UpdateData();
  engine::Sprite* Background();
  void OnClickItem();

  Ref<DataWeaponHero> weapon_;
  bool inventoryShow_ = false;
};

}  // namespace Morvik
