/*
 * Registers the class and describes its one field, the text key, as "name".
 */
#include "data/references/ReferenceName.h"

#include "engine/objects/Type.h"

namespace Morvik {

void ReferenceName::Describe(engine::Type& type) { type.Stored("name", &ReferenceName::name); }
ENGINE_TYPE(ReferenceName)

}  // namespace Morvik
