/*
 * Declares a gallery window for the grades of one tower. Row, Count and SelectAt supply what
 * differs from other galleries, while AfterShow and Reaction fill the row and follow the player's
 * choice.
 */
#pragma once

#include <string>

#include "engine/objects/Map.h"
#include "projects/hero/screens/WindowGallery.h"

namespace engine {
class ToggleGroup;
}

namespace Morvik {

class DataTowerHero;
class ItemTower;
class ItemTowerInformer;
class ReferenceTowerGradeHero;

// The blocks of the tower, with the weapons that they give.
class WindowTowers : public WindowGallery {
 public:
  Ref<engine::Rectangle> towerPlacer;
  Ref<engine::Rectangle> towerInformerPlacer;
  Ref<engine::ToggleGroup> towerToggleGroup;
  Ref<engine::LayoutSize> towerPlaceLayoutElement;
  // Names the tower whose grades fill the row. Items and panel look up their tower by an id of
  // their own, so all three must agree.
  std::string dataTowerId = "towers.main";

  void Reaction(Message message, const Params& parameters) override;

  static void Describe(engine::Type& type);

 protected:
  void AfterShow(const Params& parameters) override;
  engine::LayoutSize* Row() override;
  int32_t Count() override;
  void SelectAt(int32_t place) override;

 private:
  DataTowerHero* AllTowersData();
  void UpdateItemsOrders();
  void UpdateInfo(ReferenceTowerGradeHero* grade);

  engine::Map<std::string, Ref<ItemTower>> towers_;  // by the ids of the grades
  // Empty until a grade is first chosen, and for good without a towerInformerPlacer.
  Ref<ItemTowerInformer> towerInformer_;
};

}  // namespace Morvik
