/*
 * Lists the mode and its two counts for the engine's type description, under the names of the
 * members.
 */
#include "world/flow/GameModeParameters.h"

#include "engine/objects/Type.h"

namespace Morvik {

void GameModeParameters::Describe(engine::Type& type) {
  type.Field("mode", &GameModeParameters::mode);
  type.Field("players", &GameModeParameters::players);
  type.Field("respawns", &GameModeParameters::respawns);
}
ENGINE_TYPE(GameModeParameters)

}  // namespace Morvik
