#include "data/requirements/RequirementUnitLevel.h"

#include "engine/objects/Type.h"

namespace Morvik {

int64_t RequirementUnitLevel::UnitCount() {
  if (unitCount <= 0) unitCount = 1;
  return unitCount;
}

void RequirementUnitLevel::Keys(RecordKeys& keys) {
  Requirement::Keys(keys);
  keys("unitLevel", unitLevel);
  keys("unitCount", unitCount);
  keys("useUnitCount", useUnitCount);
}

void RequirementUnitLevel::Describe(engine::Type& type) {
  type.Field("unitLevel", &RequirementUnitLevel::unitLevel);
  type.Field("unitCount", &RequirementUnitLevel::unitCount);
  type.Field("useUnitCount", &RequirementUnitLevel::useUnitCount);
}
ENGINE_TYPE(RequirementUnitLevel)

}  // namespace Morvik
