#pragma once

#include <cstdint>
#include <vector>

#include "combat/weapons/inventory/IInventory.h"
#include "core/messages/Subscriber.h"
#include "economy/offers/ItemShopType.h"
#include "engine/objects/Map.h"
#include "engine/scene/Component.h"

namespace Morvik {

class IInventoryItem;
class IInventorySlot;

// Holds items in slots by their kind, up to a weight. If it hears the buttons, it opens its page.
class Inventory : public engine::Component, public Subscriber, public virtual IInventory {
 public:
  int32_t weight = 50;  // that it can carry

  void Init() override;
  bool TrySetItem(IInventoryItem* item, bool force) override;
  // 0 for a consumable that it doesn't hold. One that is used up is dropped.
  int32_t GetConsumable(int32_t id, int32_t need) override;

  const std::vector<Ref<IInventoryItem>>& AllItems() const { return allItems_; }
  const engine::Map<ItemShopType, Ref<IInventorySlot>>& Items() const { return items_; }
  int32_t CurrentWeight() const;
  IInventoryItem* GetItem(ItemShopType kind, int32_t id);
  // Without any test. A missing slot is made, with no limit.
  void AddItem(IInventoryItem* item);
  void DropItem(IInventoryItem* item);
  // Its items aren't told.
  void ClearSlot(ItemShopType kind);
  // In place of all of its kind, unless it is too heavy beside them.
  bool Change(IInventoryItem* item);

  void Reaction(Message message, const Params& parameters) override;

  static void Describe(engine::Type& type);

 private:
  // Both log a refusal.
  IInventorySlot* SlotOf(ItemShopType kind);
  bool CanCarry(IInventoryItem* item);

  std::vector<Ref<IInventoryItem>> allItems_;
  engine::Map<ItemShopType, Ref<IInventorySlot>> items_;
};

}  // namespace Morvik
