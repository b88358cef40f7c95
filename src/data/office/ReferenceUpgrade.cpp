/*
 * Describes an upgrade's settings, through Stored, and registers both types.
 */
#include "data/office/ReferenceUpgrade.h"

namespace Morvik {

void ReferenceUpgrade::Describe(engine::Type& type) { type.Stored("settings", &ReferenceUpgrade::settings); }
ENGINE_TYPE(ReferenceUpgrade)
ENGINE_TYPE(ReferenceUpgrades)

}  // namespace Morvik
