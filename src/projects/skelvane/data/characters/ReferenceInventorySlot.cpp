#include "projects/skelvane/data/characters/ReferenceInventorySlot.h"

#include "engine/objects/Type.h"

namespace Morvik {

void ReferenceInventorySlot::Keys(RecordKeys& keys) {
  ReferenceBase::Keys(keys);
  keys("level", level);
}

void ReferenceInventorySlot::Describe(engine::Type& type) {
  type.Field("level", &ReferenceInventorySlot::level);
}
ENGINE_TYPE(ReferenceInventorySlot)
ENGINE_TYPE(ReferenceInventorySlots)

}  // namespace Morvik
