#pragma once

#include "data/records/DataCollectionOf.h"
#include "projects/skelvane/data/characters/ReferenceInventorySlot.h"

namespace Morvik {

class DataAbilityBase;

// What one character carries in one of his slots.
class DataInventorySlot : public Data {
 public:
  std::string ItemId;  // empty for an empty slot

  ReferenceInventorySlot* Reference() override { return As<ReferenceInventorySlot>(Data::Reference()); }
  // The player's record of the item; null for an empty slot.
  DataAbilityBase* Item();
  // An empty id empties the slot.
  void SetItem(const std::string& id);
  // Whether a character of this level can use it.
  bool GetAvailable(int64_t currentLevel) { return currentLevel >= Reference()->level; }

 protected:
  void Keys(RecordKeys& keys) override;

 private:
  Link<DataAbilityBase> item_;
};

// The slots of one character. They are saved inside his record.
class DataInventorySlots : public DataCollectionOf<DataInventorySlot, ReferenceType::Slots> {
 public:
  Link<Data> character;  // whose they are

  // The items, with their type.
  std::vector<Ref<DataInventorySlot>> Slots() { return ItemsOf<DataInventorySlot>(); }
  // Also marks the character's collection as changed, whose file holds the slots.
  void Send() override;
};

}  // namespace Morvik
