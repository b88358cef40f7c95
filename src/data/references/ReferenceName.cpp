#include "data/references/ReferenceName.h"

#include "engine/objects/Type.h"

namespace Morvik {

void ReferenceName::Keys(RecordKeys& keys) {
  ReferenceIcon::Keys(keys);
  keys("name", name);
}

void ReferenceName::Describe(engine::Type& type) { type.Field("name", &ReferenceName::name); }
ENGINE_TYPE(ReferenceName)

}  // namespace Morvik
