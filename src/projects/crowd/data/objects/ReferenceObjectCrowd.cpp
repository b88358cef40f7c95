/*
 * Reads what the records of crowd objects have in common and puts the price in order afterwards,
 * so that CanBuy and Check can judge it by its amount and id.
 */
#include "projects/crowd/data/objects/ReferenceObjectCrowd.h"

#include "engine/objects/Type.h"

namespace Morvik {

bool ReferenceObjectCrowd::CanBuy() const {
  return priceResource && !priceResource->id.empty() && priceResource->amount > 0;
}

void ReferenceObjectCrowd::Keys(RecordKeys& keys) {
  ReferenceSelectableObject::Keys(keys);
  keys("price", priceResource);
  // The rest adjusts values that were just read; writing leaves them as they are.
  if (!keys.IsReading()) return;

  const bool hasPrice = priceResource->amount > 0;
  // An object "hat" with an amount of 50 gets the price id "hat.price".
  priceResource->SetId(hasPrice ? Id() + ".price" : "");
  constexpr float leastVisible = 0.1f;
  // An alpha of 0.05 is replaced by opaque white, while 0.1 is kept.
  if (hasPrice && priceResource->color.a < leastVisible) priceResource->color = {1, 1, 1, 1};
  if (requirement && requirement->IsNull()) requirement->SetId("");
}

void ReferenceObjectCrowd::Check(engine::Faults& faults) {
  if (priceResource && priceResource->amount > 0 && priceResource->id.empty())
    faults.push_back("A price without an id can't be paid");
}

void ReferenceObjectCrowd::Describe(engine::Type& type) {
  type.Field("priceResource", &ReferenceObjectCrowd::priceResource);
  type.Stored("typeUnit", &ReferenceObjectCrowd::typeUnit);
  type.Stored("available", &ReferenceObjectCrowd::available);
  type.Field("objectGroup", &ReferenceObjectCrowd::objectGroup);
  type.Field("requirement", &ReferenceObjectCrowd::requirement);
  type.Rule<&ReferenceObjectCrowd::Check>();
}
ENGINE_TYPE(ReferenceObjectCrowd)

}  // namespace Morvik
