/*
 * Registers the three collections of references under their names. The headers included here
 * supply the complete types, which the container's own header only declares.
 */
#include "projects/minor/belmoth/data/ReferencesContainerBelmoth.h"

#include "engine/objects/Type.h"
#include "projects/minor/belmoth/data/ReferenceLevelBelmoth.h"
#include "projects/minor/belmoth/data/ReferenceUnitBelmoth.h"
#include "projects/minor/belmoth/data/ReferenceWeaponBelmoth.h"

namespace Morvik::BELMOTH {

void ReferencesContainerBelmoth::Describe(engine::Type& type) {
  type.Field("weapons", &ReferencesContainerBelmoth::weapons);
  type.Field("units", &ReferencesContainerBelmoth::units);
  type.Field("scenes", &ReferencesContainerBelmoth::scenes);
}
ENGINE_TYPE(ReferencesContainerBelmoth)

}  // namespace Morvik::BELMOTH
