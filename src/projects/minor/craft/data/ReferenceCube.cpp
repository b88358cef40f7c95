/*
 * Registers a kind of cube, with its isDefault field, and the collection of kinds.
 */
#include "projects/minor/craft/data/ReferenceCube.h"

#include "engine/objects/Type.h"

namespace Morvik {

void ReferenceCube::Describe(engine::Type& type) { type.Field("isDefault", &ReferenceCube::isDefault); }
ENGINE_TYPE(ReferenceCube)
ENGINE_TYPE(ReferenceCubes)

}  // namespace Morvik
