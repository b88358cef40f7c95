/*
 * Draws one grade of a tower as a toggle and tells the UI when it is chosen. Initialize stores the
 * grade, subscribes to changes of the tower and joins the toggle group; UpdateData then derives
 * the whole look from the tower's level and what the player can pay. A choice, by press or through
 * Select, ends in OnItemClick, which sends the grade with ItemClick.
 */
#include "projects/hero/screens/towers/ItemTower.h"

#include "core/debug/DebugTools.h"
#include "core/helpers/ExtensionMethods.h"
#include "core/messages/Message.h"
#include "data/profile/IProfileCommon.h"
#include "engine/objects/Type.h"
#include "engine/ui/canvas/Image.h"
#include "engine/ui/canvas/TextGraphic.h"
#include "engine/ui/widgets/Toggle.h"
#include "engine/ui/widgets/ToggleGroup.h"
#include "projects/hero/data/towers/DataTowerHero.h"
#include "projects/hero/screens/HeroScreens.h"

namespace Morvik {

DataTowerHero* ItemTower::AllTowersData() {
  return GetData<DataTowerHero>(ReferenceType::Towers, dataTowerId);
}

void ItemTower::Initialize(const Params& parameters) {
  towerData_ = parameters.Get<ReferenceTowerGradeHero>();
  if (DataTowerHero* tower = AllTowersData()) tower->OnChangedItem.Add(this, &ItemTower::UpdateData);
  towerToggle->SetGroup(parameters.Get<engine::ToggleGroup>());
  UpdateData();
}

void ItemTower::UpdateData() {
  DataTowerHero* tower = AllTowersData();
  if (!towerData_ || !tower) return;
  // The level counts the built grades while order starts at 0: at level 2 the grades 0 and 1 are
  // built, and grade 2 is not.
  const bool isBuilt = tower->Level() > towerData_->order;
  ExtensionMethods::SafeSetGOstate(usedSkinCheckIcon, isBuilt);
  ExtensionMethods::SafeSetGOstate(lockedBG, !tower->Unlocked(towerData_));
  // A built grade gets the locked shade too, since the lighter one marks only what can be bought
  // now.
  const bool canBeBuilt = !isBuilt && tower->Available(towerData_, Payer());
  ExtensionMethods::SafeSetColor(shoreImage, canBeBuilt ? unlockShoreColor : lockShoreColor);
  auto* picture = ReferenceIcon::Load<engine::Sprite>(towerData_->Icon());
  for (engine::Image* image : {towerIcon.Get(), darkIcon.Get()}) {
    if (image) image->SetSprite(picture);
  }
  // The translated name serves as a format string, and the order is filled into it.
  ExtensionMethods::SafeSetText(
      lvlCaption, engine::Text::Format(ExtensionMethods::Translate(towerData_->Name()), towerData_->order));
}

// Runs for both states of the toggle. Switching off only hides darkIcon and returns, so that of
// two items in a group just the newly chosen one vibrates and sends a message.
void ItemTower::OnItemClick() {
  ExtensionMethods::SafeSetGOstate(darkIcon, towerToggle->Value());
  if (!towerToggle->Value()) return;
  HeroScreens::Vibrate(45);
  if (towerData_) {
    DebugTools::Log(this, DebugSubject::PROG, "ItemClicked {0}", towerData_->Id());
    ExtensionsBase::Reaction(StaticType::UI, Message::ItemClick, {towerData_});
  }
  UpdateData();
}

// Calls the handler directly, so the choice is announced even if the toggle was already on.
void ItemTower::Select() {
  HeroScreens::Vibrate(60);
  towerToggle->SetValue(true);
  OnItemClick();
}

void ItemTower::Describe(engine::Type& type) {
  type.Field("towerIcon", &ItemTower::towerIcon);
  type.Field("darkIcon", &ItemTower::darkIcon);
  type.Field("shoreImage", &ItemTower::shoreImage);
  type.Field("lvlCaption", &ItemTower::lvlCaption);
  type.Field("lockedBG", &ItemTower::lockedBG);
  type.Field("usedSkinCheckIcon", &ItemTower::usedSkinCheckIcon);
  type.Field("towerToggle", &ItemTower::towerToggle);
  type.Field("lockShoreColor", &ItemTower::lockShoreColor);
  type.Field("unlockShoreColor", &ItemTower::unlockShoreColor);
  type.Field("dataTowerId", &ItemTower::dataTowerId);
  type.Method("OnItemClick", &ItemTower::OnItemClick);
}
ENGINE_TYPE(ItemTower)

}  // namespace Morvik
