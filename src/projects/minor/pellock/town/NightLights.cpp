/*
 * Sets the state of the lights once, at the start, so a sky that comes or goes later doesn't
 * change them.
 */
#include "projects/minor/pellock/town/NightLights.h"

#include "core/helpers/ExtensionMethods.h"
#include "engine/objects/Type.h"

namespace Morvik::PELLOCK {

void NightLights::WhenStarted() {
  const bool isNight = !engine::Client::Current().scenes.FindTagged("Night").empty();
  ExtensionMethods::SafeSetGOstate(lights, isNight);
}

void NightLights::Describe(engine::Type& type) { type.Field("lights", &NightLights::lights); }
ENGINE_TYPE(NightLights)

}  // namespace Morvik::PELLOCK
