/*
 * Keeps the items of a unit by id, next to the entries that its AbilitiesController holds under
 * the same ids. Grant and Init fill the map, PickUp adds to it, and Use counts an item down and
 * drops it from both places. Init has to run before PickUp, SendInventory and Use, which work with
 * the controller it stores.
 */
#include "projects/skelvane/abilities/inventory/UnitInventory.h"

#include "core/debug/DebugTools.h"
#include "core/messages/Message.h"
#include "core/services/ExtensionsBase.h"
#include "data/references/ReferenceGetter.h"
#include "engine/objects/Type.h"
#include "engine/scene/SceneObject.h"
#include "projects/skelvane/abilities/AbilitiesController.h"
#include "projects/skelvane/abilities/AbilityFeedback.h"
#include "projects/skelvane/abilities/AbilityIds.h"
#include "projects/skelvane/abilities/IAbilityInBattle.h"
#include "projects/skelvane/data/abilities/DataAbilityBase.h"
#include "projects/skelvane/data/characters/DataInventorySlot.h"
#include "projects/skelvane/data/characters/DataUnitSkelvane.h"
#include "units/controllers/IUnitController.h"

namespace Morvik {

// Filling

void UnitInventory::Grant(const engine::Map<std::string, int64_t>& grant) {
  for (auto [id, grade] : grant) {
    if (id.empty()) continue;
    // Replaces an entry with the same id, its grade and Crafted mark included, so the later of
    // Grant and Init decides.
    items_.set(id, {ExtensionsBase::GetData<DataAbilityBase>(ReferenceType::Abilities, id), false, grade});
    DebugTools::Log(this, DebugSubject::DEV2, "Granted {0} {1}", id, grade);
  }
}

void UnitInventory::Init(IUnitController* controller) {
  unitController_ = controller;
  unit_ = As<DataUnitSkelvane>(controller->Data());
  // The units of others stop here, so their slots are not read and none of their items is marked
  // as Crafted.
  if (!controller->IsMine() || !unit_ || !unit_->Inventory) return;
  for (DataInventorySlot* slot : unit_->Inventory->Slots()) {
    if (DataAbilityBase* item = slot ? slot->Item() : nullptr)
      items_.set(slot->ItemId, {item, true, item->Grade});
  }
}

void UnitInventory::PickUp(ReferenceGetter& item) {
  auto* reference = item.GetRef<ReferenceAbility>();
  if (!reference) return;
  // Asked before the entry is made. A second pickup keeps the first entry with its grade and mark
  // and is not announced, but it still reaches AddAbility.
  const bool isNew = !items_.contains(reference->id);
  if (isNew) items_.set(reference->id, {item.GetData<DataAbilityBase>(), false, 0});
  Abilities()->AddAbility(reference->id, reference, 0);
  if (isNew) Announce(reference, reference->IsPassive());
}

void UnitInventory::SendInventory() {
  for (auto [id, entry] : items_) {
    if (entry.Item) Announce(entry.Item->Reference(), false);
  }
}

void UnitInventory::Announce(ReferenceAbility* item, bool passive) {
  if (unitController_->IsMine())
    AbilityFeedback::Publish(Message::GetItem, {unitController_->Data(), item, passive});
}

// The unit may add it only after Init, if its template has none.
AbilitiesController* UnitInventory::Abilities() {
  if (!abilitiesController_) abilitiesController_ = object->Get<AbilitiesController>();
  return abilitiesController_;
}

// Using

void UnitInventory::Use(const std::string& itemId) {
  const std::string id = itemId;  // the argument may be the key that is erased below
  IAbilityInBattle* held = items_.contains(id) ? Abilities()->GetAbilityInBattle(id) : nullptr;
  if (!held) return;
  // With 2 usages and a minimum of 0, the first use sends 1 and keeps the item; the second sends 0
  // and drops it.
  Clamper* usages = held->Settings()->Get(SettingName::Usages);
  usages->current -= 1;
  unitController_->SendUsages(id, static_cast<int32_t>(usages->current));
  DebugTools::Log(this, DebugSubject::DEV2, "Inventory.Use {0}; {1} left", id, usages->current);
  // Has to come before the erase below, since it looks the entry up in the map.
  TakeFromStock(id);

  if (id == ItemId::pda || id == ItemId::headphones) return;  // they work for as long as they are carried
  if (id == ItemId::bodyArmor) AbilityFeedback::PlayAt(held->Ability()->soundOnStart, transform);
  if (id != ItemId::money && !usages->Minimum()) return;
  items_.erase(id);
  Abilities()->RemoveAbility(id);
}

void UnitInventory::TakeFromStock(const std::string& itemId) {
  InventoryItemInBattle* entry = items_.find(itemId);
  // The exchange clears the mark as it reads it, so three uses of one item lower the stock by one.
  // Item is not tested because Init sets the mark only on entries that have a record.
  if (entry && unitController_->IsMine() && std::exchange(entry->Crafted, false)) entry->Item->Increment(-1);
}

ENGINE_TYPE(UnitInventory)

}  // namespace Morvik
