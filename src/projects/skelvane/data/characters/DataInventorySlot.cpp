/*
 * Keeps the item id of each slot and passes changes on to whatever saves them.
 */
#include "projects/skelvane/data/characters/DataInventorySlot.h"

#include "projects/skelvane/data/abilities/DataAbilityBase.h"

namespace Morvik {

DataAbilityBase* DataInventorySlot::Item() { return DataAbilityBase::Find(ItemId, item_); }

void DataInventorySlot::SetItem(const std::string& id) {
  ItemId = id;
  Send();
}

void DataInventorySlot::Keys(RecordKeys& keys) {
  Data::Keys(keys);
  keys("itemId", ItemId);
}

void DataInventorySlots::Send() {
  DataCollection::Send();
  // InitInventory sets the character; until then, a change reaches the slots' own collection only.
  if (DataCollection* characters = character ? character->DataCollection() : nullptr) characters->Send();
}

}  // namespace Morvik
