/*
 * Keeps each item it takes in two places: in the slot of its kind, for limits and lookup, and in
 * allItems_, for the weight. AddItem, DropItem and ClearSlot change both together, and any new way
 * in or out must do the same. Init has to run before TrySetItem, which refuses an item whose kind
 * has no slot.
 */
#include "combat/weapons/inventory/Inventory.h"

#include <algorithm>

#include "combat/weapons/inventory/Consumable.h"
#include "combat/weapons/inventory/IInventoryItem.h"
#include "combat/weapons/inventory/IInventorySlot.h"
#include "combat/weapons/inventory/InventorySlot.h"
#include "core/helpers/ExtensionMethods.h"
#include "core/messages/Message.h"
#include "core/services/ExtensionsBase.h"
#include "core/services/StaticType.h"
#include "engine/objects/Log.h"
#include "engine/objects/Text.h"
#include "engine/objects/Type.h"
#include "engine/scene/SceneObject.h"
#include "ui/pages/Page.h"
#include "world/input/ButtonKey.h"
#include "world/input/ButtonMode.h"

namespace Morvik {

using engine::Log;
using engine::Text;

namespace {

constexpr int32_t unlimited = -1;

}  // namespace

void Inventory::Init() {
  const auto makeSlot = [&](ItemShopType kind, int32_t size) {
    // On a repeated Init the old items must leave allItems_ too, or their weight would still
    // count.
    ClearSlot(kind);
    items_.set(kind, New<InventorySlot>(kind, size));
  };
  makeSlot(ItemShopType::ItemPrimary, 2);
  makeSlot(ItemShopType::ItemSecondary, 1);
  makeSlot(ItemShopType::ItemConsumable, unlimited);
}

int32_t Inventory::CurrentWeight() const {
  int32_t sum = 0;
  // An item that was destroyed reads as null and weighs nothing.
  for (IInventoryItem* item : allItems_) sum += item ? item->Weight() : 0;
  return sum;
}

bool Inventory::CanCarry(IInventoryItem* item) {
  // With 45 carried and a limit of 50, an item of 5 still fits and one of 6 is refused.
  if (CurrentWeight() + item->Weight() <= weight) return true;
  Log::Error(Text::Format("Item is too heavy: '{0}' from '{1}'", item->Weight(), CurrentWeight()), this);
  return false;
}

IInventorySlot* Inventory::SlotOf(ItemShopType kind) {
  if (const Ref<IInventorySlot>* slot = items_.find(kind)) return *slot;
  Log::Error(Text::Format("Slot is absent: '{0}'", kind), this);
  return nullptr;
}

bool Inventory::TrySetItem(IInventoryItem* item, bool force) {
  const std::string text = Value(item).ToText();
  Log::Info(
      Text::Format("[{0}] try to get Item: [{1}]", ExtensionMethods::FormatString(object->name, "color:cyan"),
                   ExtensionMethods::FormatString(text, "color:green")),
      this);
  // The weight is tested against everything held, including an item that force would push out.
  IInventorySlot* slot = CanCarry(item) ? SlotOf(item->ItemType()) : nullptr;
  if (!slot) return false;
  // Compares objects, not ids: two items with the same id can both enter, and GetItem then finds
  // the earlier one.
  if (std::ranges::any_of(slot->Items(), [&](IInventoryItem* held) { return held == item; })) {
    Log::Error(Text::Format("Slot contains: '{0}'", text), this);
    return false;
  }
  // With two primary weapons held, a third is refused, or by force replaces the newest. A negative
  // limit skips the test.
  if (slot->MaxSize() >= 0 && slot->CurrentSize() >= slot->MaxSize()) {
    if (!force || !slot->Current()) return false;
    DropItem(slot->Current());
  }
  AddItem(item);
  return true;
}

IInventoryItem* Inventory::GetItem(ItemShopType kind, int32_t id) {
  IInventorySlot* slot = SlotOf(kind);
  if (!slot) return nullptr;
  for (IInventoryItem* item : slot->Items()) {
    if (item && item->Id() == id) return item;
  }
  return nullptr;
}

int32_t Inventory::GetConsumable(int32_t id, int32_t need) {
  auto* consumable = As<Consumable>(GetItem(ItemShopType::ItemConsumable, id));
  if (!consumable) return 0;
  // Of 30 pieces a need of 5 leaves 25. A need of 40 takes just the 30, and the empty stack is
  // dropped.
  consumable->SetCount(consumable->Count() - std::min(consumable->Count(), need));
  if (consumable->Count() <= 0) DropItem(consumable);
  return consumable->Count();
}

void Inventory::AddItem(IInventoryItem* item) {
  // The lookup creates an empty entry for an unknown kind, which the next line fills.
  Ref<IInventorySlot>& slot = items_[item->ItemType()];
  if (!slot) slot = New<InventorySlot>(item->ItemType(), unlimited);
  slot->AddItem(item);
  allItems_.emplace_back(item);
}

void Inventory::DropItem(IInventoryItem* item) {
  IInventorySlot* slot = SlotOf(item->ItemType());
  if (!slot) return;
  slot->DropItem(item);
  std::erase_if(allItems_, [&](IInventoryItem* held) { return held == item; });
  // Comes last, so that whoever hears of the drop finds the item gone from the slot and the
  // weight.
  item->Drop();
}

void Inventory::ClearSlot(ItemShopType kind) {
  const Ref<IInventorySlot>* slot = items_.find(kind);
  if (!slot) return;
  // The slot itself stays, with its limit; only its items go.
  for (IInventoryItem* item : (*slot)->Items())
    std::erase_if(allItems_, [&](IInventoryItem* held) { return held == item; });
  (*slot)->Items().clear();
}

bool Inventory::Change(IInventoryItem* item) {
  // Tested before the slot is cleared, so a refusal leaves the old items in place.
  if (!CanCarry(item)) return false;
  ClearSlot(item->ItemType());
  AddItem(item);
  return true;
}

void Inventory::Reaction(Message message, const Params& parameters) {
  // Other phases of the key are ignored, so releasing it doesn't request the page again.
  if (message == Message::Button && parameters.Get<ButtonKey>() == ButtonKey::Inventory &&
      parameters.Get<ButtonMode>() == ButtonMode::Down) {
    ExtensionsBase::Reaction(StaticType::UI, Message::RequestPage, {Page::Inventory, this});
  }
}

void Inventory::Describe(engine::Type& type) { type.Field("weight", &Inventory::weight); }
ENGINE_TYPE(Inventory)

}  // namespace Morvik
