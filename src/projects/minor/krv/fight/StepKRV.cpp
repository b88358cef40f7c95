/*
 * Plays a footstep at the unit's place whenever Step is called, which is registered by name;
 * without a sound container it stays silent.
 */
#include "projects/minor/krv/fight/StepKRV.h"

#include "engine/objects/Type.h"
#include "media/sound/players/SoundEventsContainerMono.h"

namespace Morvik::KRV {

void StepKRV::Step() {
  if (soundEventsContainer) soundEventsContainer->Play("footstep", {transform, transform->Position()});
}

void StepKRV::Describe(engine::Type& type) {
  type.Field("soundEventsContainer", &StepKRV::soundEventsContainer);
  type.Method("Step", &StepKRV::Step);
}
ENGINE_TYPE(StepKRV)

}  // namespace Morvik::KRV
