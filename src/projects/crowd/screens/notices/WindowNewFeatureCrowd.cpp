/*
 * Chooses the name and picture for a feature's announcement, preferring those in the request, and
 * passes them to Announce.
 */
#include "projects/crowd/screens/notices/WindowNewFeatureCrowd.h"

#include "data/features/DataFeature.h"
#include "engine/objects/Type.h"

namespace Morvik::CROWD {

void WindowNewFeatureCrowd::AfterShow(const Params& parameters) {
  WindowNewFeature::AfterShow(parameters);
  auto* feature = parameters.Get<DataFeature>();
  if (!feature) return;
  std::string name = parameters.Get<std::string>(1);
  std::string icon = parameters.Get<std::string>(2);
  // Each text falls back on its own, so a request may replace just the picture and keep the
  // reference's name.
  if (ReferenceFeature* reference = feature->Reference()) {
    if (name.empty()) name = reference->Name();
    if (icon.empty()) icon = reference->Icon();
  }
  Announce(feature, icon, name);
}

ENGINE_TYPE(WindowNewFeatureCrowd)

}  // namespace Morvik::CROWD
