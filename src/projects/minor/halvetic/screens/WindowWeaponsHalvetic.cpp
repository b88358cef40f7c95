/*
 * Lists the player's weapons as items that share one ToggleGroup. The records are fetched in Init,
 * and the list is built anew at each showing.
 */
#include "projects/minor/halvetic/screens/WindowWeaponsHalvetic.h"

#include "combat/weapons/DataWeapon.h"
#include "core/helpers/ExtensionMethods.h"
#include "engine/objects/Type.h"
#include "engine/ui/widgets/ToggleGroup.h"
#include "ui/lists/ListItem.h"

namespace Morvik::HALVETIC {

void WindowWeaponsHalvetic::Init() {
  Window::Init();
  // Outside play dataWeapons_ stays unset, and ShowWeapons then only clears the list.
  if (IsPlaying()) dataWeapons_ = GetDatas<DataWeapons>(ReferenceType::Weapons);
}

// The main page comes after the message that opens it.
void WindowWeaponsHalvetic::WhenStarted() {
  Window::WhenStarted();
  if (onScreen) ShowWeapons();
}

void WindowWeaponsHalvetic::AfterShow(const Params& parameters) {
  Window::AfterShow(parameters);
  ShowWeapons();
}

void WindowWeaponsHalvetic::ShowWeapons() {
  // The old items go first, so WhenStarted and AfterShow may both fill the list without doubling
  // it.
  ListItem::DestroyAll(items_);
  if (!dataWeapons_) return;
  for (Data* weapon : dataWeapons_->Items())
    items_.emplace_back(ExtensionMethods::Create(UIItemType::ItemWeaponShop, root, {weapon, toggleGroup}));
}

void WindowWeaponsHalvetic::Describe(engine::Type& type) {
  type.Field("root", &WindowWeaponsHalvetic::root);
  type.Field("toggleGroup", &WindowWeaponsHalvetic::toggleGroup);
}
ENGINE_TYPE(WindowWeaponsHalvetic)

}  // namespace Morvik::HALVETIC
