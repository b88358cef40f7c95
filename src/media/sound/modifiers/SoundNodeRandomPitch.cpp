/*
 * Names the pitch range as the one field that this node adds.
 */
#include "media/sound/modifiers/SoundNodeRandomPitch.h"

#include "engine/objects/Type.h"

namespace Morvik {

void SoundNodeRandomPitch::Describe(engine::Type& type) { type.Field("pitch", &SoundNodeRandomPitch::pitch); }
ENGINE_TYPE(SoundNodeRandomPitch)

}  // namespace Morvik
