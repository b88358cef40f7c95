/*
 * Adds to the keys of the base record the kind of the condition and its type, the latter as a
 * number, 6.
 */
#include "data/requirements/Requirement.h"

#include "engine/objects/Type.h"

namespace Morvik {

void Requirement::Keys(RecordKeys& keys) {
  ReferenceIcon::Keys(keys);
  keys.Write("requirementType", RequirementType());
  keys.Write("type", static_cast<int64_t>(ReferenceType::Requirement));
}

void Requirement::Describe(engine::Type& type) { type.Field("description", &Requirement::description); }
ENGINE_TYPE(Requirement)

}  // namespace Morvik
