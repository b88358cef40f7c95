/*
 * Hands out the referenced stats and registers the record's four fields by name, so that the
 * engine can fill them.
 */
#include "combat/pickups/PickUpSettings.h"

#include "data/stats/Settings.h"
#include "engine/objects/Type.h"

namespace Morvik {

Settings* PickUpSettings::Settings() { return settings; }

void PickUpSettings::Describe(engine::Type& type) {
  type.Field("name", &PickUpSettings::name);
  type.Field("type", &PickUpSettings::type);
  type.Field("interactor", &PickUpSettings::interactor);
  type.Field("settings", &PickUpSettings::settings);
}
ENGINE_TYPE(PickUpSettings)

}  // namespace Morvik
