/*
 * A bare marker without fields, so only its type entry stands here.
 */
#include "projects/minor/pellock/town/LevelPartPellock.h"

#include "engine/objects/Type.h"

namespace Morvik::PELLOCK {

ENGINE_TYPE(LevelPartPellock)

}  // namespace Morvik::PELLOCK
