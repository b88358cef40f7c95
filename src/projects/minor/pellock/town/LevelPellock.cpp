/*
 * Adds nothing to RoadLevel but a type of its own.
 */
#include "projects/minor/pellock/town/LevelPellock.h"

#include "engine/objects/Type.h"

namespace Morvik::PELLOCK {

ENGINE_TYPE(LevelPellock)

}  // namespace Morvik::PELLOCK
