/*
 * Shows the grades of a tower as a row of items, with a panel for the chosen one. Opening it asks
 * the game to pause, creates the items once, sorts them and selects the first. That selection
 * takes the same path as a press: the item sends ItemClick, and Reaction refreshes the item,
 * scrolls to it and fills the panel. The grades must be sorted before a place is used, since
 * places are indexes into them.
 */
#include "projects/hero/screens/towers/WindowTowers.h"

#include <algorithm>

#include "core/helpers/ExtensionMethods.h"
#include "engine/objects/Type.h"
#include "engine/ui/layout/LayoutSize.h"
#include "engine/ui/widgets/ToggleGroup.h"
#include "projects/hero/data/towers/DataTowerHero.h"
#include "projects/hero/screens/towers/ItemTower.h"
#include "projects/hero/screens/towers/ItemTowerInformer.h"
#include "ui/lists/UIItemType.h"

namespace Morvik {

DataTowerHero* WindowTowers::AllTowersData() {
  return GetData<DataTowerHero>(ReferenceType::Towers, dataTowerId);
}

void WindowTowers::AfterShow(const Params& parameters) {
  // Sent before the checks below, so the pause is requested even when there is no tower to show.
  ExtensionsBase::Reaction(StaticType::UI, Message::PauseGame, {true});
  WindowGallery::AfterShow(parameters);
  DataTowerHero* tower = AllTowersData();
  if (!tower || !tower->Reference()) return;
  if (towers_.empty()) {
    for (ReferenceTowerGradeHero* grade : tower->Reference()->grades->items)
      towers_.set(grade->Id(), ExtensionMethods::Create<ItemTower>(UIItemType::ItemTower, towerPlacer,
                                                                   {grade, towerToggleGroup.Get()}));
  }
  UpdateItemsOrders();
  if (Count() > 0) SelectAt(currentItem = 0);
}

// Sorts the list inside the tower's reference, not a copy, so other users of that list see the new
// order. Grades with an equal order keep their sequence.
void WindowTowers::UpdateItemsOrders() {
  auto& grades = AllTowersData()->Reference()->grades->items;
  std::ranges::stable_sort(grades, {}, &ReferenceTowerGradeHero::order);
  for (int32_t i = 0; i < std::ssize(grades); i++) towers_[grades[i]->Id()]->transform->SetSiblingIndex(i);
}

engine::LayoutSize* WindowTowers::Row() { return towerPlaceLayoutElement; }

// Stays 0 until the first showing has created the items.
int32_t WindowTowers::Count() { return static_cast<int32_t>(towers_.size()); }

void WindowTowers::SelectAt(int32_t place) {
  towers_[AllTowersData()->Reference()->grades->items[place]->Id()]->Select();
}

void WindowTowers::Reaction(Message message, const Params& parameters) {
  WindowGallery::Reaction(message, parameters);
  if (message == Message::Annoncement) Show(!parameters.Get<bool>());
  // The items translate their captions in UpdateData, so a change of language has to run it for
  // each.
  if (message == Message::TranslateAll) {
    for (auto [id, item] : towers_) item->UpdateData();
  }
  auto* grade = parameters.Get<ReferenceTowerGradeHero>();
  if (message != Message::ItemClick || !grade) return;
  if (const Ref<ItemTower>* item = towers_.find(grade->Id())) {
    (*item)->UpdateData();
    BringIntoView(*item);
  }
  // Takes the order as the place in the row, which holds only if orders start at 0 and have no
  // gaps or duplicates: order 4 must be the fifth grade, or SelectAt would pick another.
  currentItem = static_cast<int32_t>(grade->order);
  UpdateInfo(grade);
}

// The first chosen grade creates the panel, and later ones reuse it.
void WindowTowers::UpdateInfo(ReferenceTowerGradeHero* grade) {
  if (towerInformer_) {
    towerInformer_->UpdateItem(grade);
  } else if (towerInformerPlacer) {
    towerInformer_ = ExtensionMethods::Create<ItemTowerInformer>(UIItemType::ItemTowerInformer,
                                                                 towerInformerPlacer, {grade});
  }
}

void WindowTowers::Describe(engine::Type& type) {
  type.Field("towerPlacer", &WindowTowers::towerPlacer);
  type.Field("towerInformerPlacer", &WindowTowers::towerInformerPlacer);
  type.Field("towerToggleGroup", &WindowTowers::towerToggleGroup);
  type.Field("towerPlaceLayoutElement", &WindowTowers::towerPlaceLayoutElement);
  type.Field("dataTowerId", &WindowTowers::dataTowerId);
}
ENGINE_TYPE(WindowTowers)

}  // namespace Morvik
