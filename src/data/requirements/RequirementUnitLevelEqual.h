#pragma once

#include "data/requirements/RequirementUnitLevel.h"

namespace Morvik {

// The same for units of exactly that level.
class RequirementUnitLevelEqual : public RequirementUnitLevel {
 public:
  std::string RequirementType() override { return "requirement.unitLevelEqual"; }
};

}  // namespace Morvik
