/*
 * Describes the level requirement as a field of the feature and registers the record's type.
 */
#include "data/features/ReferenceFeatureMerge.h"

#include "data/requirements/RequirementUnitLevel.h"
#include "engine/objects/Type.h"

namespace Morvik {

void ReferenceFeatureMerge::Describe(engine::Type& type) {
  type.Field("requirement", &ReferenceFeatureMerge::requirement);
}
ENGINE_TYPE(ReferenceFeatureMerge)

}  // namespace Morvik
