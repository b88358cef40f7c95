#pragma once

#include <cstdint>

#include "core/messages/MessageType.h"
#include "economy/offers/IShopEntity.h"
#include "economy/offers/ItemShopType.h"
#include "engine/objects/Params.h"
#include "screens/shop/ShopEntries.h"

namespace Morvik {

// The payloads by which the shop and the equipment slots talk to each other.
class ShopPayloads {
 public:
  // SelectItem: a slot asks for an entry of its type in place of the current one.
  static Params SlotAsks(ItemShopType type, int32_t slot, bool mayBeEmpty, IShopEntity* current) {
    return {MessageType::Request, type, slot, mayBeEmpty, current};
  }
  // SelectItem: the entry for the slot that has asked.
  static Params SlotGets(IShopEntity* entry) { return {MessageType::Answer, entry, true}; }
  // AddToStackNew: the entry takes the first free place in the stack.
  static Params StackGets(IShopEntity* entry) {
    return {ShopEntries::IdOf(entry), entry->ItemShopType(), true};
  }
};

}  // namespace Morvik
