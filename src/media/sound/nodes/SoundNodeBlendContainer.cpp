/*
 * Plays the children in list order and joins their sources into one answer, so that the nodes
 * above act on them all.
 */
#include "media/sound/nodes/SoundNodeBlendContainer.h"

#include "core/debug/DebugTools.h"
#include "engine/objects/Type.h"

namespace Morvik {

HeldSources SoundNodeBlendContainer::Play(const Params& parameters) {
  HeldSources all;
  for (size_t i = 0; i < events.size(); i++) {
    if (events[i]) {
      std::ranges::copy(events[i]->Play(parameters), std::back_inserter(all));
    } else {
      // The other children still play.
      DebugTools::Error(this, DebugSubject::SOUND, "Null {0} event in list", i);
    }
  }
  return all;
}

ENGINE_TYPE(SoundNodeBlendContainer)

}  // namespace Morvik
