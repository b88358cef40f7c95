/*
 * Registers the switch, its defaultValue and its collection with the type system.
 */
#include "data/values/ReferenceBool.h"

namespace Morvik {

void ReferenceBool::Describe(engine::Type& type) {
  type.Stored("defaultValue", &ReferenceBool::defaultValue);
}
ENGINE_TYPE(ReferenceBool)
ENGINE_TYPE(ReferenceBools)

}  // namespace Morvik
