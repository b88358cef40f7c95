/*
 * Hands the settings of one template source to the sources that play. Init first writes the mixer
 * group into the template, and CopyTo then passes that group on with the rest, so a copy taken
 * before Init carries whatever group the template had.
 */
#include "media/sound/AudioMixerSource.h"

#include "engine/objects/Log.h"
#include "engine/objects/Text.h"
#include "engine/objects/Type.h"
#include "engine/sound/Mixer.h"
#include "engine/sound/SoundSource.h"

namespace Morvik {

void AudioMixerSource::Init() {
  if (source) {
    source->group = mixerGroup;
  } else {
    engine::Log::Error(engine::Text::Format("Source of mixer settings '{0}' was not found! Mixer: {1}", name,
                                            mixerGroup ? mixerGroup->name : "NULL"));
  }
}

// Needs `source` to be set, which Sounds::Prepare checks before it calls. The clip, the position
// and playOnEnable are left alone: the sound service sets those itself.
void AudioMixerSource::CopyTo(engine::SoundSource* target) const {
  target->SetVolume(source->Volume());
  target->SetLoop(source->Loops());
  target->group = source->group;
  target->dopplerLevel = source->dopplerLevel;
  target->spread = source->spread;
  target->maxDistance = source->maxDistance;
  target->rollOff = source->rollOff;
  target->SetPitch(source->Pitch());
  target->rollOffCurve = source->rollOffCurve;
  target->spreadCurve = source->spreadCurve;
  target->spatialBlendCurve = source->spatialBlendCurve;
  target->reverbCurve = source->reverbCurve;
  target->spatialBlend = source->spatialBlend;
}

void AudioMixerSource::Describe(engine::Type& type) {
  type.Field("name", &AudioMixerSource::name);
  type.Field("mixer", &AudioMixerSource::mixer);
  type.Field("source", &AudioMixerSource::source);
  type.Field("mixerGroup", &AudioMixerSource::mixerGroup);
}
ENGINE_TYPE(AudioMixerSource)

}  // namespace Morvik
