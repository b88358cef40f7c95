/*
 * Registers the type; its fields and their description come from RequirementUnitLevel.
 */
#include "data/requirements/RequirementUnitLevelEqual.h"

#include "engine/objects/Type.h"

namespace Morvik {

ENGINE_TYPE(RequirementUnitLevelEqual)

}  // namespace Morvik
