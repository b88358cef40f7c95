/*
 * Passes once the amount of the player's record reaches the target, the target itself included:
 * with 1, an amount of 1 passes and 0 doesn't. The getter finds the record and keeps it.
 */
#include "data/requirements/RequirementAmountValue.h"

#include "data/records/Data.h"
#include "engine/objects/Type.h"

namespace Morvik {

bool RequirementAmountValue::Check(IPayer*) {
  Morvik::Data* record = value.Data();
  return !record || record->AmountValue() >= target;
}

void RequirementAmountValue::Describe(engine::Type& type) {
  type.Field("value", &RequirementAmountValue::value);
  type.Field("target", &RequirementAmountValue::target);
}
ENGINE_TYPE(RequirementAmountValue)

}  // namespace Morvik
