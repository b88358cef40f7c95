#include "data/references/Reference.h"

#include "engine/objects/Type.h"

namespace Morvik {

void Reference::Keys(RecordKeys& keys) {
  ReferenceName::Keys(keys);
  keys("prefab", prefab);
}

void Reference::Describe(engine::Type& type) { type.Field("prefab", &Reference::prefab); }
ENGINE_TYPE(Reference)

}  // namespace Morvik
