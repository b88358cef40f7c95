#pragma once

#include "data/features/ReferenceFeature.h"

namespace engine {
class Type;
}  // namespace engine

namespace Morvik {

class RequirementUnitLevel;

// A feature that belongs to a level.
class ReferenceFeatureMerge : public ReferenceFeature {
 public:
  Ref<RequirementUnitLevel> requirement;

  RequirementUnitLevel* Requirement() const { return requirement; }

  static void Describe(engine::Type& type);
};

}  // namespace Morvik
