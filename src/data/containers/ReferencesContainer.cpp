/*
 * Describes the two office collections as fields, which is how the base's walk over the fields
 * finds them.
 */
#include "data/containers/ReferencesContainer.h"

#include "data/office/ReferenceDepartment.h"
#include "data/office/ReferenceRoom.h"

namespace Morvik {

void ReferencesContainer::Describe(engine::Type& type) {
  type.Field("departments", &ReferencesContainer::departments);
  type.Field("rooms", &ReferencesContainer::rooms);
}
ENGINE_TYPE(ReferencesContainer)

}  // namespace Morvik
