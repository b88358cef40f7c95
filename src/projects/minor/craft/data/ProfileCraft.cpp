/*
 * Registers the craft catalogue and profile as engine types, the catalogue with its cubes field.
 */
#include "projects/minor/craft/data/ProfileCraft.h"

#include "engine/objects/Type.h"

namespace Morvik {

void ReferencesContainerCraft::Describe(engine::Type& type) {
  type.Field("cubes", &ReferencesContainerCraft::cubes);
}
ENGINE_TYPE(ReferencesContainerCraft)
ENGINE_TYPE(ProfileCraft)

}  // namespace Morvik
