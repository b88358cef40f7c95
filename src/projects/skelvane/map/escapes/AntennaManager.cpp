/*
 * Switches an effect on when the processor of the antenna reports that it has become available.
 */
#include "projects/skelvane/map/escapes/AntennaManager.h"

#include "combat/interaction/InteractiveSimpleProcessor.h"
#include "core/helpers/ExtensionMethods.h"
#include "engine/objects/Type.h"
#include "engine/scene/SceneObject.h"

namespace Morvik {

void AntennaManager::WhenStarted() {
  if (antennaProcessor) antennaProcessor->onSetAvailability.Add(this, &AntennaManager::OnAntennaAvailable);
}

void AntennaManager::OnAntennaAvailable() {
  // The signal also comes with the antenna unavailable, hence the test. Nothing here switches the
  // effect off again, so it stays on once shown.
  if (antennaProcessor->Available()) ExtensionMethods::SafeSetGOstate(antennaEffect, true);
}

void AntennaManager::Describe(engine::Type& type) {
  type.Field("antennaProcessor", &AntennaManager::antennaProcessor);
  type.Field("antennaEffect", &AntennaManager::antennaEffect);
}
ENGINE_TYPE(AntennaManager)

}  // namespace Morvik
