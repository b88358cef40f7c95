/*
 * Compares the platform that DevelopmentInfo reports with a list, once at the start; without that
 * service the object stays as it is.
 */
#include "core/utilities/PlatformEnabler.h"

#include <algorithm>

#include "core/debug/IDevelopmentInfo.h"
#include "engine/objects/Type.h"
#include "engine/scene/SceneObject.h"

namespace Morvik {

void PlatformEnabler::WhenStarted() {
  IDevelopmentInfo* info = DevelopmentInfo();
  if (!info) return engine::Log::Error("A PlatformEnabler needs the service DevelopmentInfo", this);
  // An empty list switches the object off on every platform.
  if (!std::ranges::count(platforms, info->PlatformType())) object->SetActive(false);
}

void PlatformEnabler::Describe(engine::Type& type) { type.Field("platforms", &PlatformEnabler::platforms); }

ENGINE_TYPE(PlatformEnabler)

}  // namespace Morvik
