/*
 * Keeps the flag that marks a record as chosen: defaulted from its reference, stored under
 * "value", sent on when SetCurrent flips it.
 */
#include "data/records/DataSelectableObject.h"

namespace Morvik {

void DataSelectableObject::SetDefaults() {
  if (ReferenceSelectableObject* reference = Reference()) isCurrent_ = reference->isDefault;
}

void DataSelectableObject::SetCurrent(bool current) {
  if (Mark(current)) Send();
}

void DataSelectableObject::Keys(RecordKeys& keys) {
  Data::Keys(keys);
  keys("value", isCurrent_);
}

}  // namespace Morvik
