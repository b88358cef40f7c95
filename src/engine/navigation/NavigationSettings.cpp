/*
 * Lists the settings with the type's description, each under its own name in the class; a new one
 * needs its line in Describe to be listed with them.
 */
#include "engine/navigation/NavigationSettings.h"

#include "engine/objects/Type.h"

namespace engine {

void NavigationSettings::Describe(engine::Type& type) {
  type.Field("radius", &NavigationSettings::radius);
  type.Field("height", &NavigationSettings::height);
  type.Field("stepHeight", &NavigationSettings::stepHeight);
  type.Field("slopeLimit", &NavigationSettings::slopeLimit);
  type.Field("reach", &NavigationSettings::reach);
  type.Field("layers", &NavigationSettings::layers);
  type.Field("areas", &NavigationSettings::areas);
}
ENGINE_TYPE(NavigationSettings)

}  // namespace engine
