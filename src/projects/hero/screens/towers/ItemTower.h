#pragma once

#include <string>

#include "engine/maths/Color.h"
#include "ui/lists/ListItem.h"

namespace engine {
class Image;
class TextGraphic;
class Toggle;
}  // namespace engine

namespace Morvik {

class DataTowerHero;
class ReferenceTowerGradeHero;

// A block of the tower in a row of them. Takes its grade and the ToggleGroup.
class ItemTower : public ListItem {
 public:
  Ref<engine::Image> towerIcon;
  Ref<engine::Image> darkIcon;  // while it is chosen
  Ref<engine::Image> shoreImage;
  Ref<engine::TextGraphic> lvlCaption;
  Ref<engine::Rectangle> lockedBG;
  Ref<engine::Rectangle> usedSkinCheckIcon;  // it is built
  Ref<engine::Toggle> towerToggle;
  engine::Color lockShoreColor = {0, 0, 0, 0.88f};
  engine::Color unlockShoreColor = {0, 0, 0, 0.42f};  // it can be paid
  std::string dataTowerId = "towers.main";

  void Initialize(const Params& parameters) override;
  UIItemType ItemType() override { return UIItemType::ItemTower; }
  int32_t ID() override { return InstanceId(); }
  void UpdateData();
  void Select();
  // For the toggle.
  void OnItemClick();

  static void Describe(engine::Type& type);

 private:
  DataTowerHero* AllTowersData();

  Ref<ReferenceTowerGradeHero> towerData_;
};

}  // namespace Morvik
