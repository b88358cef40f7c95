/*
 * Registers a team's id and number of places with the engine's type description.
 */
#include "online/connector/TeamSettings.h"

#include "engine/objects/Type.h"

namespace Morvik {

void TeamSettings::Describe(engine::Type& type) {
  type.Field("id", &TeamSettings::id);
  type.Field("count", &TeamSettings::count);
}
ENGINE_TYPE(TeamSettings)

}  // namespace Morvik
