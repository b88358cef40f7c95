#include "data/values/ReferenceString.h"

namespace Morvik {

void ReferenceString::Keys(RecordKeys& keys) {
  ReferenceBase::Keys(keys);
  keys("defaultValue", defaultValue);
}

void ReferenceString::Describe(engine::Type& type) {
  type.Field("defaultValue", &ReferenceString::defaultValue);
}
ENGINE_TYPE(ReferenceString)
ENGINE_TYPE(ReferenceStrings)

}  // namespace Morvik
