/*
 * Names the mixer group as the one field that this node adds to its type.
 */
#include "media/sound/modifiers/SoundNodeMixer.h"

#include "engine/objects/Type.h"
#include "engine/sound/Mixer.h"

namespace Morvik {

void SoundNodeMixer::Describe(engine::Type& type) {
  type.Field("audioMixerGroup", &SoundNodeMixer::audioMixerGroup);
}
ENGINE_TYPE(SoundNodeMixer)

}  // namespace Morvik
