/*
 * Adds up the volumes a group lists, looked up by name at each call, so that a later Set() counts
 * at once. Unknown names or no mixer give 0, which changes nothing.
 */
#include "engine/sound/Mixer.h"

#include "engine/objects/Type.h"

namespace engine {

float Mixer::Get(std::string_view parameter) const {
  const float* decibels = parameters_.find(parameter);
  return decibels ? *decibels : 0;
}

ENGINE_TYPE(Mixer)

float MixerGroup::Decibels() const {
  float sum = 0;
  if (mixer) {
    for (const std::string& parameter : parameters) sum += mixer->Get(parameter);
  }
  return sum;
}

void MixerGroup::Describe(engine::Type& type) {
  type.Field("mixer", &MixerGroup::mixer);
  type.Field("parameters", &MixerGroup::parameters);
}
ENGINE_TYPE(MixerGroup)

}  // namespace engine
