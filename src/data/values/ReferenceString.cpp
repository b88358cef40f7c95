/*
 * Registers the authored text, its defaultValue and its collection with the type system.
 */
#include "data/values/ReferenceString.h"

namespace Morvik {

void ReferenceString::Describe(engine::Type& type) {
  type.Stored("defaultValue", &ReferenceString::defaultValue);
}
ENGINE_TYPE(ReferenceString)
ENGINE_TYPE(ReferenceStrings)

}  // namespace Morvik
