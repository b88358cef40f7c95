/*
 * Extends the common profile with two owned parts, the levels and the farms, each under its own
 * string key.
 */
#pragma once

#include "data/levels/DataLevels.h"
#include "data/profile/ProfileBase.h"
#include "projects/minor/wendrake/farm/DataFarmResque.h"

namespace Morvik::WENDRAKE {

class ProfileWendrake : public ProfileBase {
 public:
  Ref<DataLevels> levels = Own<DataLevels>("levels");
  Ref<DataFarmsResque> farms = Own<DataFarmsResque>("farms");
};

}  // namespace Morvik::WENDRAKE
