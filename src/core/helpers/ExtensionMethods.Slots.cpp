/*
 * Translates between kinds of worn items, equipment slots and shop folders by scanning two small
 * constant tables. `ToSlot` and `ToType` read the same table in opposite directions and take the
 * first row that matches. A value without a row gets a "none" result instead of an error.
 */
#include "core/helpers/ExtensionMethods.h"

#include "economy/offers/ItemShopType.h"
#include "economy/offers/WeaponSlot.h"
#include "units/looks/CustomizeType.h"

namespace Morvik {

namespace {

// Where several kinds share a slot, the slot's own stands first.
constexpr std::pair<CustomizeType, WeaponSlot> wornIn[] = {
    {CustomizeType::Helmet, WeaponSlot::Helmet},   {CustomizeType::Head, WeaponSlot::Helmet},
    {CustomizeType::Vest, WeaponSlot::Vest},       {CustomizeType::Bags, WeaponSlot::Bags},
    {CustomizeType::Extra, WeaponSlot::Bags},      {CustomizeType::Jacket, WeaponSlot::Jacket},
    {CustomizeType::Body, WeaponSlot::Jacket},     {CustomizeType::Gloves, WeaponSlot::Gloves},
    {CustomizeType::Glasses, WeaponSlot::Glasses}, {CustomizeType::Neck, WeaponSlot::Neck},
    {CustomizeType::Pants, WeaponSlot::Pants},     {CustomizeType::Legs, WeaponSlot::Pants},
    {CustomizeType::Boots, WeaponSlot::Boots},
};

// Folder names can differ from the enum names, as with "Hat/" for helmets and "Belt/" for bags.
// The slash at the end lets a file name be appended directly.
constexpr std::pair<ItemShopType, const char*> shopFolders[] = {
    {ItemShopType::ItemPrimary, "Primary/"},
    {ItemShopType::ItemSecondary, "Secondary/"},
    {ItemShopType::ItemConsumable, "Consumable/"},
    {ItemShopType::ItemHelmet, "Hat/"},
    {ItemShopType::ItemVest, "Body/"},
    {ItemShopType::ItemTurret, "Turret/"},
    {ItemShopType::ItemGrenade, "Grenade/"},
    {ItemShopType::ItemBags, "Belt/"},
};

}  // namespace

WeaponSlot ExtensionMethods::ToSlot(CustomizeType type) {
  for (auto [kind, slot] : wornIn) {
    // A kind has a single row in the table, so row order has no effect in this direction.
    if (kind == type) return slot;
  }
  return WeaponSlot::None;
}

CustomizeType ExtensionMethods::ToType(WeaponSlot slot) {
  for (auto [kind, place] : wornIn) {
    // Row order decides here. `Head` goes to the `Helmet` slot, but that slot gives back
    // `CustomizeType::Helmet`, whose row comes earlier, so a round trip may change the kind.
    if (place == slot) return kind;
  }
  return CustomizeType::None;
}

std::string ExtensionMethods::GetTypeName(ItemShopType type) {
  for (auto [kind, folder] : shopFolders) {
    if (kind == type) return folder;
  }
  return "None/";
}

}  // namespace Morvik
