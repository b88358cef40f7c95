#pragma once

#include "data/profile/ProfileBase.h"
#include "projects/minor/plimsk/data/DataLevelPlimsk.h"
#include "projects/minor/plimsk/data/DataUnitPlimsk.h"

namespace Morvik {

class ProfilePlimsk : public ProfileBase {
 public:
  Ref<DataLevels> levels = Own<DataLevelsPlimsk>("levels");
  Ref<DataUnitsPlimsk> units = Own<DataUnitsPlimsk>("units");
};

}  // namespace Morvik
