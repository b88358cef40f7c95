/*
 * Shows one weapon record in a list item and makes it the current one through the toggle. Title
 * and icon follow the record through OnChangedItem, while the toggle is set from it only in
 * Initialize.
 */
#include "projects/minor/halvetic/screens/ItemWeaponHalvetic.h"

#include "combat/weapons/DataWeapon.h"
#include "core/helpers/ExtensionMethods.h"
#include "engine/objects/Type.h"
#include "engine/ui/canvas/Image.h"
#include "engine/ui/canvas/TextGraphic.h"
#include "engine/ui/widgets/Toggle.h"
#include "engine/ui/widgets/ToggleGroup.h"
#include "world/levels/IResourcesLoader.h"

namespace Morvik::HALVETIC {

void ItemWeaponHalvetic::Initialize(const Params& parameters) {
  dataWeapon_ = parameters.Get<DataWeapon>();
  if (!dataWeapon_) return;
  if (toggle) {
    // Set before the handler is added, so showing the stored choice does not count as a new one.
    toggle->SetValue(dataWeapon_->IsCurrent());
    toggle->changed.Add(this, &ItemWeaponHalvetic::OnToogle);
    toggle->SetGroup(parameters.Get<engine::ToggleGroup>());
  }
  dataWeapon_->OnChangedItem.Add(this, &ItemWeaponHalvetic::UpdateInfo);
  UpdateInfo();
}

void ItemWeaponHalvetic::UpdateInfo() {
  ReferenceWeapon* weapon = dataWeapon_->Reference();
  // A record without a reference leaves title and icon as they are.
  if (!weapon) return;
  if (title) title->SetText(ExtensionMethods::Translate(weapon->Name()));
  auto* sprite = icon ? ResourcesLoader()->Load<engine::Sprite>(weapon->Icon()) : nullptr;
  if (sprite) icon->SetSprite(sprite);
}

// False is passed on too, so a record is told when it loses the choice as well as when it gains
// it.
void ItemWeaponHalvetic::OnToogle(bool value) { dataWeapon_->SetCurrent(value); }

void ItemWeaponHalvetic::Describe(engine::Type& type) {
  type.Field("title", &ItemWeaponHalvetic::title);
  type.Field("icon", &ItemWeaponHalvetic::icon);
  type.Field("toggle", &ItemWeaponHalvetic::toggle);
}
ENGINE_TYPE(ItemWeaponHalvetic)

}  // namespace Morvik::HALVETIC
