/*
 * Gets a source for its number from the sound service, at the Vector3 among the parameters, starts
 * it and keeps it for IsPlaying and Stop.
 */
#include "media/sound/nodes/SoundNodeSource.h"

#include "engine/objects/Text.h"
#include "engine/objects/Type.h"
#include "engine/scene/SceneObject.h"
#include "media/sound/ISounds.h"

namespace Morvik {

HeldSources SoundNodeSource::Play(const Params& parameters) {
  if (soundId == -1) {
    ComplainInColor("У ноды сурса звука id -1!");
    return {};
  }
  // Forgets the earlier source without stopping it.
  sources_.clear();
  ISounds* sounds = Sounds();
  if (!sounds) return {};
  if (engine::SoundSource* source = sounds->Play(soundId, {parameters.Get<engine::Vector3>()})) {
    // Each play begins without a loop; a SoundNodeLoop above sets it once the source has travelled
    // up.
    source->SetLoop(false);
    source->Play();
    sources_.emplace_back(source);
  } else {
    ComplainInColor(engine::Text::Format("Попытка воспроизвести звук '{0}' не удалась!", object->name));
  }
  return sources_;
}

void SoundNodeSource::Describe(engine::Type& type) { type.Field("soundId", &SoundNodeSource::soundId); }
ENGINE_TYPE(SoundNodeSource)

}  // namespace Morvik
