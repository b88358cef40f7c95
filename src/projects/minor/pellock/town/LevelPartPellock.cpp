#include "projects/minor/pellock/town/LevelPartPellock.h"

#include "engine/objects/Type.h"

namespace Morvik::PELLOCK {

void LevelPartPellock::Describe(engine::Type& type) { type.Field("accident", &LevelPartPellock::accident); }
ENGINE_TYPE(LevelPartPellock)

}  // namespace Morvik::PELLOCK
