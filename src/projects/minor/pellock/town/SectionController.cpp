/*
 * Opens count to content; LevelGenerator takes it off the room of a section.
 */
#include "projects/minor/pellock/town/SectionController.h"

#include "engine/objects/Type.h"

namespace Morvik::PELLOCK {

void SectionController::Describe(engine::Type& type) { type.Field("count", &SectionController::count); }
ENGINE_TYPE(SectionController)

}  // namespace Morvik::PELLOCK
