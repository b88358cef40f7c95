/*
 * Thins out paired objects once, when its own object is created.
 */
#include "world/cameras/CameraPointsManager.h"

#include "core/helpers/ExtensionMethods.h"
#include "engine/objects/Type.h"

namespace Morvik {

void CameraPointsManager::WhenCreated() {
  // Each pair has its own toss. An odd object at the end has no partner and is left alone: of
  // five, only the first four take part.
  for (size_t i = 0; i + 1 < excludePairs.size(); i += 2) {
    ExtensionMethods::SafeSetGOstate(excludePairs[ExtensionMethods::_50x50() ? i : i + 1], false);
  }
}

void CameraPointsManager::Describe(engine::Type& type) {
  type.Field("excludePairs", &CameraPointsManager::excludePairs);
}
ENGINE_TYPE(CameraPointsManager)

}  // namespace Morvik
