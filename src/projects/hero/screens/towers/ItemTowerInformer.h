#pragma once

#include <string>

#include "ui/lists/ListItem.h"

namespace engine {
class Button;
class TextGraphic;
}  // namespace engine

namespace Morvik {

class DataTowerHero;
class ReferenceTowerGradeHero;

// The chosen block of the tower: the button that builds it, that it is built, or its price.
class ItemTowerInformer : public ListItem {
 public:
  Ref<engine::Button> upgradeButton;
  Ref<engine::TextGraphic> updateButtonCostText;
  Ref<engine::TextGraphic> UnawailableCostCaptionText;  // while the blocks below it are missing
  Ref<engine::Rectangle> upgradedTextPlacer;
  Ref<engine::Rectangle> priceArea;
  std::string dataTowerId = "towers.main";

  void Initialize(const Params& parameters) override;
  UIItemType ItemType() override { return UIItemType::ItemTowerInformer; }
  int32_t ID() override { return InstanceId(); }
  void UpdateItem(ReferenceTowerGradeHero* towerRef);
  void UpdateData();

  static void Describe(engine::Type& type);

 private:
  DataTowerHero* AllTowersData();
  void OnUpgradeClick();

  Ref<ReferenceTowerGradeHero> towerRef_;
};

}  // namespace Morvik
