#pragma once

#include "data/profile/ProfileBase.h"
#include "world/maps/DataScenesBase.h"

namespace Morvik::Samples {

// The common profile, and a record for each map.
class ProfileTour : public ProfileBase {
 public:
  Ref<DataScenesBase> scenes = Own<DataScenesBase>("scenes");
};

}  // namespace Morvik::Samples
