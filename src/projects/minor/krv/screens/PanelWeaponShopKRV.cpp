/*
 * Keeps a card for each weapon and brings the one in hand into view. A message that carries this
 * panel's own type first refreshes the cards, in the sorted order of the weapons, and then
 * scrolls, which has to come second because it looks for the weapon among the cards. The weapons
 * are fetched on first use and kept.
 */
#include "projects/minor/krv/screens/PanelWeaponShopKRV.h"

#include <algorithm>

#include "combat/weapons/DataWeapon.h"
#include "core/helpers/ExtensionMethods.h"
#include "core/services/ExtensionsBase.h"
#include "engine/objects/Type.h"
#include "engine/ui/layout/Rectangle.h"
#include "projects/minor/krv/screens/ItemShopKRV.h"
#include "ui/lists/DragSnapper.h"

namespace Morvik::UI::KRV {

void PanelWeaponShopKRV::Reaction(Message message, const Params& parameters) {
  PanelBase::Reaction(message, parameters);
  if (parameters.Get<PanelType>() != panelType) return;
  UpdateItems();
  ScrollCurent();
}

DataWeapons* PanelWeaponShopKRV::Weapons() {
  if (!weapons_) weapons_ = ExtensionsBase::GetDatas<DataWeapons>(ReferenceType::Weapons);
  return weapons_;
}

void PanelWeaponShopKRV::UpdateItems() {
  const DataCollection::Records& sorted = Weapons()->ItemsSorted();
  // Cards that are gone leave empty references, which the loops below would call into.
  std::erase_if(items_, [](const Ref<ItemShopKRV>& item) { return !item; });
  for (size_t i = 0; i < sorted.size(); i++) {
    const Params parameters{sorted[i], static_cast<int32_t>(i)};
    if (i == items_.size()) {
      items_.push_back(
          ExtensionMethods::Create<ItemShopKRV>(UIItemType::ItemShop, weaponsPlacer, parameters));
    } else {
      items_[i]->Initialize(parameters);
      items_[i]->object->SetActive(true);
    }
  }
  // Surplus cards are hidden, not destroyed, so a longer list can use them again.
  for (size_t i = sorted.size(); i < items_.size(); i++) items_[i]->object->SetActive(false);
}

void PanelWeaponShopKRV::ScrollCurent() {
  if (!snaper) return;
  const auto count = static_cast<int32_t>(items_.size());
  snaper->SetItemCount(count);
  DataWeapon* current = Weapons()->Current();
  // With 5 cards and the current weapon on card 1 the snapper gets 5 - 1 - 1 = 3. If no card has
  // it, the search stops at 5, which gives -1 and is raised to 0.
  const auto chosen =
      std::ranges::find_if(items_, [&](ItemShopKRV* item) { return item->Weapon() == current; });
  // The snapper counts from the far end of the list.
  snaper->SetItem(std::clamp(count - 1 - static_cast<int32_t>(chosen - items_.begin()), 0, count));
}

void PanelWeaponShopKRV::Describe(engine::Type& type) {
  type.Field("weaponsPlacer", &PanelWeaponShopKRV::weaponsPlacer);
  type.Field("snaper", &PanelWeaponShopKRV::snaper);
}
ENGINE_TYPE(PanelWeaponShopKRV)

}  // namespace Morvik::UI::KRV
