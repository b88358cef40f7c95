/*
 * Sets, resets and stores a switch, and announces changes made through Set.
 */
#include "data/values/DataBool.h"

namespace Morvik {

void DataBool::SetDefaults() {
  // Without a reference the value stays as it is.
  if (ReferenceBool* reference = Reference()) value_ = reference->defaultValue;
}

void DataBool::Set(bool value) {
  value_ = value;
  Send();
}

void DataBool::Keys(RecordKeys& keys) {
  Data::Keys(keys);
  keys("value", value_);
}

}  // namespace Morvik
