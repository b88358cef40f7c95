/*
 * Has picks_ choose a child, given how many picks in a row must differ, and plays that one.
 */
#include "media/sound/nodes/SoundNodeRandomContainer.h"

#include "engine/objects/Type.h"

namespace Morvik {

HeldSources SoundNodeRandomContainer::Play(const Params& parameters) {
  // An empty list is reported and never gets to the pick; an empty reference that is picked stays
  // silent.
  SoundNodeBase* event = HasEvents() ? picks_.Pick(events, uniqueRandomElementsCount).Get() : nullptr;
  return event ? event->Play(parameters) : HeldSources();
}

void SoundNodeRandomContainer::Describe(engine::Type& type) {
  type.Field("uniqueRandomElementsCount", &SoundNodeRandomContainer::uniqueRandomElementsCount);
  type.Rule<&SoundNodeRandomContainer::Check>();
}
ENGINE_TYPE(SoundNodeRandomContainer)

}  // namespace Morvik
