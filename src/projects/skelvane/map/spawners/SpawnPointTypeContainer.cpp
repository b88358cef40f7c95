/*
 * Makes the surface and its permitted things known to the engine as named fields.
 */
#include "projects/skelvane/map/spawners/SpawnPointTypeContainer.h"

#include "engine/objects/Type.h"

namespace Morvik {

void SpawnPointTypeContainer::Describe(engine::Type& type) {
  type.Field("type", &SpawnPointTypeContainer::type);
  type.Field("spawns", &SpawnPointTypeContainer::spawns);
}

}  // namespace Morvik
