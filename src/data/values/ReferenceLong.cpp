#include "data/values/ReferenceLong.h"

namespace Morvik {

void ReferenceLong::Keys(RecordKeys& keys) {
  ReferenceName::Keys(keys);
  keys("defaultValue", defaultValue);
}

void ReferenceLong::Describe(engine::Type& type) {
  type.Field("defaultValue", &ReferenceLong::defaultValue);
  type.Field("description", &ReferenceLong::description);
  type.Field("maxValue", &ReferenceLong::maxValue);
}
ENGINE_TYPE(ReferenceLong)
ENGINE_TYPE(ReferenceLongs)

}  // namespace Morvik
