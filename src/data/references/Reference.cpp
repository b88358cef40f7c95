/*
 * Describes prefab as stored, so RecordKeys::Fields handles it without a Keys override.
 */
#include "data/references/Reference.h"

#include "engine/objects/Type.h"

namespace Morvik {

void Reference::Describe(engine::Type& type) { type.Stored("prefab", &Reference::prefab); }
ENGINE_TYPE(Reference)

}  // namespace Morvik
