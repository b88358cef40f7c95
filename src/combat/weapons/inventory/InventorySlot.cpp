/*
 * Keeps the items of one kind in the order they were added.
 */
#include "combat/weapons/inventory/InventorySlot.h"

#include <algorithm>

namespace Morvik {

int32_t InventorySlot::CurrentSize() {
  // One that was destroyed takes no room.
  return static_cast<int32_t>(
      std::ranges::count_if(items_, [](IInventoryItem* held) { return held != nullptr; }));
}

void InventorySlot::AddItem(IInventoryItem* item) {
  // Read before the new item is appended: after A and then B, the alternative is A and the current
  // one B.
  if (!items_.empty()) alternative_ = items_.front();
  items_.emplace_back(item);
  current_ = item;
}

void InventorySlot::DropItem(IInventoryItem* item) {
  std::erase_if(items_, [&](IInventoryItem* held) { return held == item; });
}

}  // namespace Morvik
