/*
 * Draws one number per request and either hands it on to the output or answers with no sources.
 */
#include "media/sound/gates/SoundNodeProbability.h"

#include "engine/objects/Type.h"

namespace Morvik {

HeldSources SoundNodeProbability::Play(const Params& parameters) {
  // Equality passes too, so 1 turns nothing away.
  return engine::Client::Current().random.Float(0, 1) <= probability ? PlayOutput(parameters) : HeldSources();
}

void SoundNodeProbability::Describe(engine::Type& type) {
  type.Field("probability", &SoundNodeProbability::probability);
}
ENGINE_TYPE(SoundNodeProbability)

}  // namespace Morvik
