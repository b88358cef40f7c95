#pragma once

#include "screens/rewards/WindowNewFeature.h"

namespace Morvik::CROWD {

// Gets the feature; a second and a third text take the place of its name and its picture.
class WindowNewFeatureCrowd : public WindowNewFeature {
 protected:
  void AfterShow(const Params& parameters) override;
};

}  // namespace Morvik::CROWD
