/*
 * Shows one weapon in a list and reports a press on it as ItemClick. Initialize binds the item to
 * a weapon and listens to its OnChangedItem, so each change runs UpdateData again and redraws
 * button, icon, level and background. The inventoryShow_ flag turns the item into a plain picture:
 * no level, no fading and no reaction to a press.
 */
#include "projects/hero/screens/run/ItemWeaponHero.h"

#include "core/helpers/ExtensionMethods.h"
#include "core/messages/Message.h"
#include "engine/objects/Type.h"
#include "engine/ui/canvas/Group.h"
#include "engine/ui/canvas/Image.h"
#include "engine/ui/canvas/TextGraphic.h"
#include "projects/hero/data/weapons/DataWeaponHero.h"
#include "ui/views/UTExtensions.h"

namespace Morvik {

void ItemWeaponHero::WhenStarted() {
  UTExtensions::SafeSetPress(weaponButton, this, &ItemWeaponHero::OnClickItem);
}

void ItemWeaponHero::Initialize(const Params& parameters) {
  // PanelStates calls Initialize again on items it reuses. Without this removal the former weapon
  // would go on redrawing the item, and the same weapon given twice would be listened to twice.
  if (weapon_) weapon_->OnChangedItem.Remove(this, &ItemWeaponHero::UpdateData);
  weapon_ = parameters.Get<DataWeaponHero>();
  inventoryShow_ = parameters.Get<bool>();
  UpdateData();
  if (weapon_) weapon_->OnChangedItem.Add(this, &ItemWeaponHero::UpdateData);
}

void ItemWeaponHero::UpdateData() {
  if (!weapon_) return;
  UTExtensions::SafeSetInteractable(weaponButton, weapon_->Available());
  UTExtensions::SafeSetState(weaponButton, !inventoryShow_);
  constexpr float faded = 0.5f;
  // Only a weapon that is unavailable in a run is faded to half.
  ExtensionMethods::SafeSetAlpha(canvasGR, weapon_->Available() || inventoryShow_ ? 1 : faded);
  if (ReferenceWeaponHero* reference = weapon_->Reference())
    ExtensionMethods::SafeSetSprite(weaponIcon, reference->GetIcon({""}));
  // Grade counts from 0, so grade 0 reads as level 1.
  ExtensionMethods::SafeSetText(weaponLevelLabel, std::to_string(weapon_->Grade + 1));
  ExtensionMethods::SafeSetGOstate(weaponLevelPlacer, !inventoryShow_);
  if (imageBG) imageBG->SetSprite(Background());
}

// Needs weapon_ unless inventoryShow_ is set; UpdateData has checked it before the call.
engine::Sprite* ItemWeaponHero::Background() {
  if (inventoryShow_) return enabledWeapon;
  if (!weapon_->Available()) return disabledWeapon;
  return weapon_->IsCurrent() ? selectedWeapon : enabledWeapon;
}

void ItemWeaponHero::OnClickItem() {
  if (!inventoryShow_) ExtensionsBase::Reaction(StaticType::UI, Message::ItemClick, {weapon_});
}

void ItemWeaponHero::SetActive(bool state) {
  // Even with state true, the button stays off for an item without an available weapon.
  UTExtensions::SafeSetState(weaponButton, state && weapon_ && weapon_->Available());
}

void ItemWeaponHero::Describe(engine::Type& type) {
  type.Field("weaponButton", &ItemWeaponHero::weaponButton);
  type.Field("canvasGR", &ItemWeaponHero::canvasGR);
  type.Field("imageBG", &ItemWeaponHero::imageBG);
  type.Field("weaponIcon", &ItemWeaponHero::weaponIcon);
  type.Field("weaponLevelLabel", &ItemWeaponHero::weaponLevelLabel);
  type.Field("weaponLevelPlacer", &ItemWeaponHero::weaponLevelPlacer);
  type.Field("disabledWeapon", &ItemWeaponHero::disabledWeapon);
  type.Field("enabledWeapon", &ItemWeaponHero::enabledWeapon);
  type.Field("selectedWeapon", &ItemWeaponHero::selectedWeapon);
}
ENGINE_TYPE(ItemWeaponHero)

}  // namespace Morvik
