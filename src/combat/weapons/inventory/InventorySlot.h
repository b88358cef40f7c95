/*
 * Keeps a list of inventory items under one shop type, with a size limit and two chosen items, the
 * current and the alternative. The setters store what they are given without looking at the list
 * or at the limit, so keeping these in step is up to the caller.
 */
#pragma once

#include <cstdint>
#include <vector>

#include "combat/weapons/inventory/IInventoryItem.h"
#include "combat/weapons/inventory/IInventorySlot.h"
#include "economy/offers/ItemShopType.h"
#include "engine/objects/Object.h"
#include "engine/objects/Ref.h"

namespace Morvik {

class InventorySlot : public engine::Object, public virtual IInventorySlot {
 public:
  InventorySlot() = default;
  InventorySlot(ItemShopType itemType, int32_t maxSize) : itemType_(itemType), maxSize_(maxSize) {}

  ItemShopType ItemType() override { return itemType_; }
  void SetItemType(ItemShopType type) { itemType_ = type; }
  // Hands out the list itself and not a copy, so a change made through the reference changes the
  // slot.
  std::vector<Ref<IInventoryItem>>& Items() override { return items_; }
  int32_t MaxSize() override { return maxSize_; }
  void SetMaxSize(int32_t size) { maxSize_ = size; }
  int32_t CurrentSize() override;
  IInventoryItem* Current() override { return current_; }
  void SetCurrent(IInventoryItem* item) { current_ = item; }
  IInventoryItem* Alternative() override { return alternative_; }
  void SetAlternative(IInventoryItem* item) { alternative_ = item; }

  void AddItem(IInventoryItem* item) override;
  void DropItem(IInventoryItem* item) override;

 private:
  ItemShopType itemType_ = ItemShopType::ItemEmpty;
  int32_t maxSize_ = 0;
  std::vector<Ref<IInventoryItem>> items_;
  Ref<IInventoryItem> current_;
  Ref<IInventoryItem> alternative_;
};

}  // namespace Morvik
