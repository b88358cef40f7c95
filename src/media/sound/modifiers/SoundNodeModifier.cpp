/*
 * Plays the output first, then gives each source that is there to Modify and passes the whole list
 * on.
 */
#include "media/sound/modifiers/SoundNodeModifier.h"

#include "engine/objects/Type.h"

namespace Morvik {

HeldSources SoundNodeModifier::Play(const Params& parameters) {
  HeldSources sources = PlayOutput(parameters);
  for (engine::SoundSource* source : sources) {
    if (source) Modify(source);
  }
  return sources;
}

ENGINE_TYPE(SoundNodeModifier)

}  // namespace Morvik
