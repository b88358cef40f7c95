#pragma once

#include "core/services/BehaviourBase.h"
#include "projects/traffic/screens/launch/run/IUICarControl.h"

namespace Morvik {

// Says how to drive, until the car has moved off.
class PanelDriveOff : public BehaviourBase, public virtual IUICarControl {
 public:
  void UpdateData(ICarStatistics* statistics) override;
  void UpdateGamePhase(GamePhase phase) override;

 private:
  void UpdateState();

  Ref<ICarStatistics> statistics_;
  bool isWaiting_ = true;  // the car hasn't moved yet in this attempt
};

}  // namespace Morvik
