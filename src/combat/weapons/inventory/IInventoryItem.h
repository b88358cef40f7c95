#pragma once

#include <cstdint>

#include "combat/pickups/IPickUpSender.h"
#include "economy/offers/ItemShopType.h"

namespace Morvik {

// It tells ItemDropped when it leaves its inventory.
class IInventoryItem : public virtual IPickUpSender {
 public:
  virtual int32_t Id() = 0;
  virtual ItemShopType ItemType() = 0;
  virtual int32_t Weight() = 0;
  virtual void Drop() = 0;
};

}  // namespace Morvik
