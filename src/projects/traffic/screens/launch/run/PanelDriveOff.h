#pragma once

#include "core/services/BehaviourBase.h"
#include "projects/traffic/screens/launch/run/IUICarControl.h"

namespace Morvik {

// Says how to drive, as long as the car stands before the ramp.
class PanelDriveOff : public BehaviourBase, public virtual IUICarControl {
 public:
  void UpdateData(ICarStatistics* statistics) override;
  void UpdateGamePhase(GamePhase phase) override;

 private:
  void UpdateState();

  Ref<ICarStatistics> statistics_;
  bool isBeforeRamp_ = true;
};

}  // namespace Morvik
