#include "projects/traffic/data/launch/ReferenceItemVelkarro.h"

namespace Morvik {

void ReferenceItemVelkarro::Keys(RecordKeys& keys) {
  ReferenceSelectableObject::Keys(keys);
  keys("price", price);
  keys("additionalBonus", additionalBonus);
  keys("textGrade", textGrade);
  if (keys.IsReading() && name.empty()) name = Id() + ".name";
}

void ReferenceItemVelkarro::Describe(engine::Type& type) {
  type.Field("price", &ReferenceItemVelkarro::price);
  type.Field("additionalBonus", &ReferenceItemVelkarro::additionalBonus);
  type.Field("textGrade", &ReferenceItemVelkarro::textGrade);
}
ENGINE_TYPE(ReferenceItemVelkarro)
ENGINE_TYPE(ReferenceItemsVelkarro)

}  // namespace Morvik
