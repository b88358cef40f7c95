#pragma once

#include <cstdint>

#include "core/messages/ISubscriber.h"

namespace Morvik {

class IInventoryItem;

// What a shooter's unit carries.
class IInventory : public virtual ISubscriber {
 public:
  // Empty slots: for two primary weapons, a secondary one, and any number of consumables.
  virtual void Init() = 0;
  // Whether it took the item. By force, a full slot drops its newest one for it.
  virtual bool TrySetItem(IInventoryItem* item, bool force) = 0;
  // Takes up to `need` pieces, and answers how many remain.
  virtual int32_t GetConsumable(int32_t id, int32_t need) = 0;
};

}  // namespace Morvik
