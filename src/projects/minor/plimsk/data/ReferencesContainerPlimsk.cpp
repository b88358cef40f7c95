/*
 * Tells the engine which collections the catalogue holds, so that they can be reached by name. The
 * header only forward declares their classes, so their full definitions are included here.
 */
#include "projects/minor/plimsk/data/ReferencesContainerPlimsk.h"

#include "data/levels/ReferenceLevels.h"
#include "economy/rewards/ReferenceRewardWeight.h"
#include "engine/objects/Type.h"
#include "projects/minor/plimsk/data/ReferenceUnitPlimsk.h"

namespace Morvik {

void ReferencesContainerPlimsk::Describe(engine::Type& type) {
  type.Field("levels", &ReferencesContainerPlimsk::levels);
  type.Field("units", &ReferencesContainerPlimsk::units);
  type.Field("levelObjects", &ReferencesContainerPlimsk::levelObjects);
}
ENGINE_TYPE(ReferencesContainerPlimsk)

}  // namespace Morvik
