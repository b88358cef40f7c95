#pragma once

#include "core/services/BehaviourBase.h"

namespace Morvik {

// On the way into the workshop. Its sign is shown while the player can pay for an upgrade there, since nobody
// looks for a use of his coins by himself.
class WorkshopUpgradeSign : public BehaviourBase {
 public:
  Ref<engine::SceneObject> sign;

  static void Describe(engine::Type& type);

 protected:
  void WhenEnabled() override;

 private:
  Routine Watch();
  static bool CanUpgradeSlot();
  static bool CanUpgradeBlueprint();
};

}  // namespace Morvik
