/*
 * Describes the game's three reference collections to the engine under fixed names and registers
 * the container that holds them.
 */
#include "projects/minor/wendrake/farm/ReferencesContainerWendrake.h"

#include "data/levels/ReferenceLevels.h"
#include "economy/offers/ReferenceActionADS.h"
#include "engine/objects/Type.h"
#include "projects/minor/wendrake/farm/ReferenceFarmResque.h"

namespace Morvik::WENDRAKE {

// A collection added to the class needs its own line here to be described.
void ReferencesContainerWendrake::Describe(engine::Type& type) {
  type.Field("levels", &ReferencesContainerWendrake::levels);
  type.Field("farms", &ReferencesContainerWendrake::farms);
  type.Field("advertisements", &ReferencesContainerWendrake::advertisements);
}
ENGINE_TYPE(ReferencesContainerWendrake)

}  // namespace Morvik::WENDRAKE
