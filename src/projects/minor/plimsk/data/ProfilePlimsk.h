/*
 * The player's state in this game, split into level progress and skins, both owned by the profile
 * under fixed keys.
 */
#pragma once

#include "data/levels/DataLevels.h"
#include "data/profile/ProfileBase.h"
#include "projects/minor/plimsk/data/DataUnitPlimsk.h"

namespace Morvik {

class ProfilePlimsk : public ProfileBase {
 public:
  Ref<DataLevels> levels = Own<DataLevels>("levels");
  Ref<DataUnitsPlimsk> units = Own<DataUnitsPlimsk>("units");
};

}  // namespace Morvik
