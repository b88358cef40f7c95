/*
 * Passes questions and updates straight to the output; without one there are no numbers and the
 * update ends here.
 */
#include "media/sound/nodes/SoundNodeSimple.h"

#include "engine/objects/Type.h"

namespace Morvik {

std::vector<int32_t> SoundNodeSimple::GetIds() { return output ? output->GetIds() : std::vector<int32_t>(); }

void SoundNodeSimple::UpdateParameter(const Params& parameters) {
  if (output) output->UpdateParameter(parameters);
}

void SoundNodeSimple::Describe(engine::Type& type) { type.Field("output", &SoundNodeSimple::output); }
ENGINE_TYPE(SoundNodeSimple)

}  // namespace Morvik
