#pragma once

#include "data/requirements/Requirement.h"

namespace Morvik {

// The player has units of a level. It always passes: the game that has such units reads its fields.
class RequirementUnitLevel : public Requirement {
 public:
  int64_t unitLevel = 1;
  int64_t unitCount = 1;
  bool useUnitCount = false;

  int64_t UnitLevel() const { return unitLevel; }
  // At least 1.
  int64_t UnitCount();
  bool UseUnitCount() const { return useUnitCount; }
  std::string RequirementType() override { return "requirement.unitLevel"; }

  static void Describe(engine::Type& type);
};

}  // namespace Morvik
