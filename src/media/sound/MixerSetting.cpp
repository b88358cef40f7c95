/*
 * Turns an option's value into decibels and sets them on the mixer of each listed group.
 */
#include "media/sound/MixerSetting.h"

#include <cmath>

#include "engine/objects/Text.h"
#include "engine/objects/Type.h"
#include "engine/sound/Mixer.h"

namespace Morvik {

void MixerSetting::Set(float value) {
  // The logarithm is natural: the full value gives 0 dB, half of it 10 * ln(0.5), about -6.9. Zero
  // has no logarithm, so it takes `min`.
  float level = value > 0 ? 10 * std::log(value / fullValue) : decibelsConstraint->min;
  for (engine::MixerGroup* group : mixers) {
    if (group && group->mixer) group->mixer->Set(engine::ToText(parameter), level);
  }
}

void MixerSetting::Describe(engine::Type& type) {
  type.Field("name", &MixerSetting::name);
  type.Field("parameter", &MixerSetting::parameter);
  type.Field("mixers", &MixerSetting::mixers);
  type.Field("decibelsConstraint", &MixerSetting::decibelsConstraint);
  type.Field("fullValue", &MixerSetting::fullValue);
}
ENGINE_TYPE(MixerSetting)

}  // namespace Morvik
