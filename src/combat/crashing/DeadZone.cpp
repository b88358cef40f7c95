/*
 * Registers performerType by name, so that each zone's data can replace "water".
 */
#include "combat/crashing/DeadZone.h"

#include "engine/objects/Type.h"

namespace Morvik {

void DeadZone::Describe(engine::Type& type) { type.Field("performerType", &DeadZone::performerType); }
ENGINE_TYPE(DeadZone)

}  // namespace Morvik
