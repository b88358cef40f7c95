/*
 * Supplies the count of units, kept in range, and the fields that are stored for the requirement.
 */
#include "data/requirements/RequirementUnitLevel.h"

#include "engine/objects/Type.h"

namespace Morvik {

int64_t RequirementUnitLevel::UnitCount() {
  // Writes the correction back, so the field itself is 1 afterwards.
  if (unitCount <= 0) unitCount = 1;
  return unitCount;
}

void RequirementUnitLevel::Describe(engine::Type& type) {
  type.Stored("unitLevel", &RequirementUnitLevel::unitLevel);
  type.Stored("unitCount", &RequirementUnitLevel::unitCount);
  type.Stored("useUnitCount", &RequirementUnitLevel::useUnitCount);
}
ENGINE_TYPE(RequirementUnitLevel)

}  // namespace Morvik
