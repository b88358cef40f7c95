#pragma once

#include <cstdint>
#include <vector>

#include "economy/offers/ItemShopType.h"
#include "engine/objects/Object.h"
#include "engine/objects/Ref.h"

namespace Morvik {

class IInventoryItem;

// The items of one kind in an inventory.
class IInventorySlot : public virtual engine::Interface {
 public:
  virtual ItemShopType ItemType() = 0;
  virtual std::vector<Ref<IInventoryItem>>& Items() = 0;
  // Negative: no limit.
  virtual int32_t MaxSize() = 0;
  virtual int32_t CurrentSize() = 0;
  // The one added last, and the first of those that it found there. A drop changes neither.
  virtual IInventoryItem* Current() = 0;
  virtual IInventoryItem* Alternative() = 0;
  virtual void AddItem(IInventoryItem* item) = 0;
  virtual void DropItem(IInventoryItem* item) = 0;
};

}  // namespace Morvik
