/*
 * Registers the farm reference and its collection, and binds the price to its stored name.
 */
#include "projects/minor/wendrake/farm/ReferenceFarmResque.h"

#include "engine/objects/Type.h"

namespace Morvik {

void ReferenceFarmResque::Describe(engine::Type& type) { type.Stored("price", &ReferenceFarmResque::price); }
ENGINE_TYPE(ReferenceFarmResque)
ENGINE_TYPE(ReferenceFarmsResque)

}  // namespace Morvik
