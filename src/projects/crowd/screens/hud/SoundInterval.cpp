/*
 * Plays a sound when the value given lies strictly between downValue and upValue.
 */
#include "projects/crowd/screens/hud/SoundInterval.h"

#include "core/helpers/ExtensionMethods.h"
#include "engine/objects/Type.h"

namespace Morvik {

void SoundInterval::PlayInterval(float value) {
  // With the default bounds 1 is silent and 2 plays.
  if (downValue < value && value < upValue) ExtensionMethods::SafePlay(sound);
}

void SoundInterval::Describe(engine::Type& type) {
  type.Field("sound", &SoundInterval::sound);
  type.Field("upValue", &SoundInterval::upValue);
  type.Field("downValue", &SoundInterval::downValue);
}
ENGINE_TYPE(SoundInterval)

}  // namespace Morvik
