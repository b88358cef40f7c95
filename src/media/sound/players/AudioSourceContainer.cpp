/*
 * Hands one volume unchanged to every source in a list and skips the empty entries, so a gap left
 * in content does no harm; the type plays no part in it.
 */
#include "media/sound/players/AudioSourceContainer.h"

#include "engine/objects/Type.h"
#include "engine/sound/SoundSource.h"

namespace Morvik {

void AudioSourceContainer::SetVolume(float volume) {
  for (engine::SoundSource* source : audioSources) {
    if (source) source->SetVolume(volume);
  }
}

void AudioSourceContainer::Describe(engine::Type& type) {
  type.Field("type", &AudioSourceContainer::type);
  type.Field("audioSources", &AudioSourceContainer::audioSources);
  type.Method("SetVolume", &AudioSourceContainer::SetVolume);
}
ENGINE_TYPE(AudioSourceContainer)

}  // namespace Morvik
