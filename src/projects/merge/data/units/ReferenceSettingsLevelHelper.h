#pragma once

#include "projects/merge/data/units/ReferenceSettingsUnitLevel.h"

namespace Morvik {

class ReferenceUnits;

// Finds the settings for the best unit that the player has reached. Each user makes one of his own.
class ReferenceSettingsLevelHelper : public engine::Object {
 public:
  ReferenceSettingsLevelHelper();

  ReferenceSettingsUnitLevel* CurrentSettings();
  // The best unit for which there are settings, and the one that fast purchases buy.
  std::string MaxUnitId();
  std::string CurrentFastBuyUnitId();

 private:
  std::string IdOfLevel(int64_t level);

  Link<ReferenceUnits> units_;
  Link<ReferenceSettingsUnitLevels> settingsUnitsLevels_;
};

}  // namespace Morvik
