/*
 * Hands the feature and the two strings among its parameters to Announce, after the base window
 * has handled the showing.
 */
#include "projects/merge/screens/gains/WindowNewFeatureDunmarrow.h"

#include "data/features/DataFeature.h"
#include "engine/objects/Type.h"

namespace Morvik {

void WindowNewFeatureDunmarrow::AfterShow(const Params& parameters) {
  WindowNewFeature::AfterShow(parameters);
  Announce(parameters.Get<DataFeature>(), parameters.Get<std::string>(), parameters.Get<std::string>(1));
}

ENGINE_TYPE(WindowNewFeatureDunmarrow)

}  // namespace Morvik
