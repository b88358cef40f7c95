#pragma once

#include "core/services/BehaviourBase.h"
#include "projects/traffic/screens/launch/run/IUICarControl.h"

namespace Morvik {

// Says how to drive, until the car has moved off, and how to get away when it is stuck.
class PanelDriveOff : public BehaviourBase, public virtual IUICarControl {
 public:
  Ref<engine::SceneObject> rectStuck;

  void UpdateData(ICarStatistics* statistics) override;
  void UpdateGamePhase(GamePhase phase) override;

  static void Describe(engine::Type& type);

 private:
  void UpdateState();

  Ref<ICarStatistics> statistics_;
  bool isDriven_ = true;
  bool isWaiting_ = true;  // the car hasn't moved yet in this attempt
  float movedTime_ = 0;
};

}  // namespace Morvik
