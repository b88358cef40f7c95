#pragma once

#include "data/references/ReferenceBase.h"
#include "data/references/ReferenceCollectionOf.h"

namespace Morvik {

// A place for an item that a character takes into a match. All characters have the same ones.
class ReferenceInventorySlot : public ReferenceBase {
 public:
  int64_t level = 0;  // the character's level from which it can be used

  static void Describe(engine::Type& type);
};

class ReferenceInventorySlots : public ReferenceCollectionOf<ReferenceInventorySlot, ReferenceType::Slots> {};

}  // namespace Morvik
