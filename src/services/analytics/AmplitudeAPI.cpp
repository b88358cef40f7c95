/*
 * Describes the type's one field, id, to the engine.
 */
#include "services/analytics/AmplitudeAPI.h"

#include "engine/objects/Type.h"

namespace Morvik {

void AmplitudeAPI::Describe(engine::Type& type) { type.Field("id", &AmplitudeAPI::id); }
ENGINE_TYPE(AmplitudeAPI)

}  // namespace Morvik
