/*
 * Stores a copy of the given stats, so that later changes to the source don't reach this object.
 */
#include "data/stats/SettingsContainer.h"

#include "engine/objects/Type.h"

namespace Morvik {

void SettingsContainer::SetSettings(Settings* value) {
  if (value) settings = value->Clone();
}

void SettingsContainer::Describe(engine::Type& type) { type.Field("settings", &SettingsContainer::settings); }
ENGINE_TYPE(SettingsContainer)

}  // namespace Morvik
