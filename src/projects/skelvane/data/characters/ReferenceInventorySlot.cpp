/*
 * Registers the slot and its collection with the engine's types, and describes the slot's level.
 */
#include "projects/skelvane/data/characters/ReferenceInventorySlot.h"

#include "engine/objects/Type.h"

namespace Morvik {

void ReferenceInventorySlot::Describe(engine::Type& type) {
  type.Stored("level", &ReferenceInventorySlot::level);
}
ENGINE_TYPE(ReferenceInventorySlot)
ENGINE_TYPE(ReferenceInventorySlots)

}  // namespace Morvik
