#include "data/values/ReferenceBool.h"

namespace Morvik {

void ReferenceBool::Keys(RecordKeys& keys) {
  ReferenceBase::Keys(keys);
  keys("defaultValue", defaultValue);
}

void ReferenceBool::Describe(engine::Type& type) { type.Field("defaultValue", &ReferenceBool::defaultValue); }
ENGINE_TYPE(ReferenceBool)
ENGINE_TYPE(ReferenceBools)

}  // namespace Morvik
