/*
 * Fills a detail panel for one skin: its picture, a lock if the player can't use it, and an item
 * for each weapon that has a place. Initialize and UpdateItem take the same path, and weapon items
 * are reused from one skin to the next.
 */
#include "projects/hero/screens/skins/ItemUnitInfo.h"

#include <algorithm>

#include "core/helpers/ExtensionMethods.h"
#include "data/profile/IProfileCommon.h"
#include "engine/objects/Type.h"
#include "engine/ui/canvas/Image.h"
#include "projects/hero/data/skins/DataUnitHero.h"
#include "projects/hero/screens/run/ItemWeaponHero.h"
#include "ui/lists/UIItemType.h"

namespace Morvik {

void ItemUnitInfo::Initialize(const Params& parameters) { UpdateItem(parameters.Get<DataUnitHero>()); }

std::string ItemUnitInfo::DataId() { return dataUnit_ ? dataUnit_->ReferenceId() : ""; }

void ItemUnitInfo::UpdateItem(DataUnitHero* skin) {
  dataUnit_ = skin;
  ReferenceUnitHero* reference = skin ? skin->Reference() : nullptr;
  // Without a reference, the picture, the lock and the weapons stay as they were.
  if (!reference) return;
  auto* picture = ReferenceIcon::Load<engine::Sprite>(reference->GetIcon({""}));
  if (skinIcon) skinIcon->SetSprite(picture ? picture : defaultUnitSprite.Get());
  ExtensionMethods::SafeSetGOstate(lockImage, !skin->Available(Payer()));
  UpdateWeapons();
}

// Needs dataUnit_ to be set; UpdateItem calls it after its null check.
void ItemUnitInfo::UpdateWeapons() {
  const DataCollection::Records& weapons = dataUnit_->Weapons()->Items();
  // Weapons beyond the places are left out: 5 weapons and 3 places make 3 items.
  const size_t count = std::min(weapons.size(), weaponsPlacers.size());
  for (size_t i = 0; i < count; i++) {
    const Params parameters{weapons[i].Get(), true};
    if (i < weaponItems_.size()) {
      weaponItems_[i]->Initialize(parameters);
    } else {
      weaponItems_.push_back(ExtensionMethods::Create<ItemWeaponHero>(UIItemType::ItemWeaponHero,
                                                                      weaponsPlacers[i], parameters));
    }
  }
  // Items left over from a skin with more weapons go: with 3 items and a count of 2, the last is
  // destroyed and then popped.
  for (; weaponItems_.size() > count; weaponItems_.pop_back()) weaponItems_.back()->DestroySelf();
}

void ItemUnitInfo::Describe(engine::Type& type) {
  type.Field("weaponsPlacers", &ItemUnitInfo::weaponsPlacers);
  type.Field("lockImage", &ItemUnitInfo::lockImage);
  type.Field("skinIcon", &ItemUnitInfo::skinIcon);
  type.Field("defaultUnitSprite", &ItemUnitInfo::defaultUnitSprite);
}
ENGINE_TYPE(ItemUnitInfo)

}  // namespace Morvik
