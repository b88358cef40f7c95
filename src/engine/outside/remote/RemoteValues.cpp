/*
 * Describes the map of values as a field of its type.
 */
#include "engine/outside/remote/RemoteValues.h"

#include "engine/objects/Type.h"

namespace engine {

void RemoteValues::Describe(engine::Type& type) { type.Field("values", &RemoteValues::values); }
ENGINE_TYPE(RemoteValues)

}  // namespace engine
