/*
 * Registers ArmorValue with the engine and describes its one field by name.
 */
#include "combat/health/ArmorValue.h"

#include "engine/objects/Type.h"

namespace Morvik {

void ArmorValue::Describe(engine::Type& type) { type.Field("armorValue", &ArmorValue::armorValue); }
ENGINE_TYPE(ArmorValue)

}  // namespace Morvik
