/*
 * Names the volume range as the one field that this node adds.
 */
#include "media/sound/modifiers/SoundNodeVolume.h"

#include "engine/objects/Type.h"

namespace Morvik {

void SoundNodeVolume::Describe(engine::Type& type) { type.Field("volume", &SoundNodeVolume::volume); }
ENGINE_TYPE(SoundNodeVolume)

}  // namespace Morvik
