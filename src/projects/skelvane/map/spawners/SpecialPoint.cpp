/*
 * Registers the type and exposes its count, which is 1 unless set.
 */
#include "projects/skelvane/map/spawners/SpecialPoint.h"

#include "engine/objects/Type.h"

namespace Morvik {

void SpecialPoint::Describe(engine::Type& type) { type.Field("count", &SpecialPoint::count); }
ENGINE_TYPE(SpecialPoint)

}  // namespace Morvik
