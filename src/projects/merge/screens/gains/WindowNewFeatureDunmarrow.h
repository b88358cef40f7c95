#pragma once

#include "screens/rewards/WindowNewFeature.h"

namespace Morvik {

// Takes the path of its icon and the key of its name, and the feature where that isn't marked as shown yet.
class WindowNewFeatureDunmarrow : public WindowNewFeature {
 protected:
  void AfterShow(const Params& parameters) override;
};

}  // namespace Morvik
