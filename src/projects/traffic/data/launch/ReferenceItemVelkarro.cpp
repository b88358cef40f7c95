/*
 * Fills in a missing name when a part of a car is read from a record, and registers its three
 * stored values.
 */
#include "projects/traffic/data/launch/ReferenceItemVelkarro.h"

namespace Morvik {

void ReferenceItemVelkarro::Keys(RecordKeys& keys) {
  ReferenceSelectableObject::Keys(keys);
  // An id of car.kits.0 gives car.kits.0.name; a name that is already there stays.
  if (keys.IsReading() && name.empty()) name = Id() + ".name";
}

void ReferenceItemVelkarro::Describe(engine::Type& type) {
  type.Stored("price", &ReferenceItemVelkarro::price);
  type.Stored("additionalBonus", &ReferenceItemVelkarro::additionalBonus);
  type.Stored("textGrade", &ReferenceItemVelkarro::textGrade);
}
ENGINE_TYPE(ReferenceItemVelkarro)
ENGINE_TYPE(ReferenceItemsVelkarro)

}  // namespace Morvik
