/*
 * Registers the card price that an ability grade adds to the fields of a common grade.
 */
#include "projects/skelvane/data/abilities/ReferenceAbilityGrade.h"

#include "engine/objects/Type.h"

namespace Morvik {

void ReferenceAbilityGrade::Describe(engine::Type& type) {
  type.Field("priceCards", &ReferenceAbilityGrade::priceCards);
}
ENGINE_TYPE(ReferenceAbilityGrade)
ENGINE_TYPE(ReferenceAbilityGrades)

}  // namespace Morvik
