#pragma once

#include "core/services/BehaviourBase.h"

namespace Morvik {

class DataUnitSkelvane;

// Ends the upgrades that are due while the player is in the camp, whatever page he has open, and tells him
// of each character who has reached his next level.
class UpgradeWatch : public BehaviourBase {
 public:
  static void Describe(engine::Type& type);

 protected:
  void WhenStarted() override;

 private:
  Routine Watch();
  void EndDueUpgrades();
  // On the main page, or at once if he looks at the characters.
  void Announce(DataUnitSkelvane* unit);
};

}  // namespace Morvik
