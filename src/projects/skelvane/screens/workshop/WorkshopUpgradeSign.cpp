/*
 * Shows a sign while at least one slot or blueprint can be upgraded and paid for. A loop started
 * on enabling asks both questions anew each second, so the sign follows the player's means without
 * listening to any record.
 */
#include "projects/skelvane/screens/workshop/WorkshopUpgradeSign.h"

#include <algorithm>

#include "core/helpers/ExtensionMethods.h"
#include "core/services/ExtensionsBase.h"
#include "data/profile/IProfileCommon.h"
#include "engine/objects/Type.h"
#include "projects/skelvane/data/abilities/DataAbilityBase.h"
#include "projects/skelvane/data/characters/DataUnitsSkelvane.h"
#include "projects/skelvane/data/workshop/DataWorkshopSlot.h"
#include "projects/skelvane/screens/workshop/ItemInventory.h"

namespace Morvik {

void WorkshopUpgradeSign::WhenEnabled() { Start(Watch()); }

Routine WorkshopUpgradeSign::Watch() {
  for (;;) {
    // Set before the first wait, so the sign is right as soon as the object is enabled.
    ExtensionMethods::SafeSetGOstate(sign, CanUpgradeSlot() || CanUpgradeBlueprint());
    co_await Seconds(1);
  }
}

// A new slot is of no use before there is a second blueprint for it, so only those that he has count.
bool WorkshopUpgradeSign::CanUpgradeSlot() {
  auto* workshop = ExtensionsBase::GetDatas<DataWorkshopSlots>(ReferenceType::Workshop);
  return workshop && std::ranges::any_of(workshop->ItemsOf<DataWorkshopSlot>(), [](DataWorkshopSlot* slot) {
           // TakesUpgrade() is tested before NextGrade() is read. A slot that holds an item
           // doesn't count, as its panel offers no upgrade either.
           return slot->Grade >= 0 && slot->TakesUpgrade() && !slot->Item() &&
                  slot->NextGrade()->price->Check(Payer(), 1);
         });
}

bool WorkshopUpgradeSign::CanUpgradeBlueprint() {
  auto* units = ExtensionsBase::GetDatas<DataUnitsSkelvane>(ReferenceType::Units);
  return units && std::ranges::any_of(ItemInventory::ItemsOfTeam(units->Team()), [](DataAbilityBase* item) {
           // A blueprint costs cards as well as its price, and both must be at hand.
           return item->TakesUpgrade() && item->NextGrade()->priceCards->Check(Payer(), 1) &&
                  item->NextGrade()->price->Check(Payer(), 1);
         });
}

void WorkshopUpgradeSign::Describe(engine::Type& type) { type.Field("sign", &WorkshopUpgradeSign::sign); }
ENGINE_TYPE(WorkshopUpgradeSign)

}  // namespace Morvik
