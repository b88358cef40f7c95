/*
 * Describes the chosen grade of a tower and lets the player build it. A new grade comes in through
 * UpdateItem, while changes of the tower call UpdateData for the grade already held. Both paths
 * compare that grade with the tower's level to decide between the button, the built mark and the
 * price.
 */
#include "projects/hero/screens/towers/ItemTowerInformer.h"

#include "core/helpers/ExtensionMethods.h"
#include "data/profile/IProfileCommon.h"
#include "engine/objects/Type.h"
#include "engine/ui/canvas/TextGraphic.h"
#include "projects/hero/data/towers/DataTowerHero.h"
#include "projects/hero/screens/HeroScreens.h"
#include "ui/views/UTExtensions.h"

namespace Morvik {

DataTowerHero* ItemTowerInformer::AllTowersData() {
  return GetData<DataTowerHero>(ReferenceType::Towers, dataTowerId);
}

void ItemTowerInformer::Initialize(const Params& parameters) {
  UTExtensions::SafeSetPress(upgradeButton, this, &ItemTowerInformer::OnUpgradeClick);
  if (DataTowerHero* tower = AllTowersData()) tower->OnChangedItem.Add(this, &ItemTowerInformer::UpdateData);
  UpdateItem(parameters.Get<ReferenceTowerGradeHero>());
}

void ItemTowerInformer::UpdateItem(ReferenceTowerGradeHero* towerRef) {
  towerRef_ = towerRef;
  UpdateData();
}

// Without a grade or a tower it returns early, and the elements keep their last state.
void ItemTowerInformer::UpdateData() {
  DataTowerHero* tower = AllTowersData();
  if (!towerRef_ || !tower) return;
  const bool isBuilt = towerRef_->order < tower->Level();
  // The second test matters when CurrentGrade returns a grade that is already built: at level 3
  // the grade with order 2 counts as built, so its button stays hidden.
  const bool isNext = tower->CurrentGrade() == towerRef_ && !isBuilt;
  const bool isUnlocked = tower->Unlocked(towerRef_);
  ExtensionMethods::SafeSetGOstate(upgradeButton, isNext);
  // Visibility and use are separate: the next grade shows its button even when it isn't available,
  // but the button can't be pressed then.
  UTExtensions::SafeSetInteractable(upgradeButton, tower->Available(towerRef_, Payer()));
  ExtensionMethods::SafeSetGOstate(upgradedTextPlacer, isBuilt);
  ExtensionMethods::SafeSetGOstate(priceArea, !isUnlocked);
  if (isNext)
    ExtensionMethods::SafeSetText(updateButtonCostText,
                                  engine::ToText(towerRef_->Price()->GetAmount(Payer(), 1)));
  // A locked grade has no button, so its price goes to the caption in priceArea instead.
  if (!isUnlocked)
    ExtensionMethods::SafeSetText(UnawailableCostCaptionText, towerRef_->Price()->GetAmountString(Payer()));
}

// Upgrade isn't told which grade to build. It fits the one on display because UpdateData shows the
// button only for the tower's current grade.
void ItemTowerInformer::OnUpgradeClick() {
  if (towerRef_) AllTowersData()->Upgrade(Payer());
  HeroScreens::Vibrate(100);
}

void ItemTowerInformer::Describe(engine::Type& type) {
  type.Field("upgradeButton", &ItemTowerInformer::upgradeButton);
  type.Field("updateButtonCostText", &ItemTowerInformer::updateButtonCostText);
  type.Field("UnawailableCostCaptionText", &ItemTowerInformer::UnawailableCostCaptionText);
  type.Field("upgradedTextPlacer", &ItemTowerInformer::upgradedTextPlacer);
  type.Field("priceArea", &ItemTowerInformer::priceArea);
  type.Field("dataTowerId", &ItemTowerInformer::dataTowerId);
}
ENGINE_TYPE(ItemTowerInformer)

}  // namespace Morvik
