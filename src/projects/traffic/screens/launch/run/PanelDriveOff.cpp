#include "projects/traffic/screens/launch/run/PanelDriveOff.h"

#include "core/values/Clamper.h"
#include "engine/objects/Type.h"
#include "engine/scene/SceneObject.h"
#include "projects/traffic/launch/vehicle/ICarStatistics.h"
#include "world/rules/GamePhase.h"

namespace Morvik {

void PanelDriveOff::UpdateData(ICarStatistics* statistics) {
  if (statistics_) statistics_->Speed()->OnChangeCurrent.RemoveAll(this);
  statistics_ = statistics;
  if (statistics_) statistics_->Speed()->OnChangeCurrent.Add(this, [this](float) { UpdateState(); });
  UpdateState();
}

void PanelDriveOff::UpdateGamePhase(GamePhase phase) {
  isBeforeRamp_ = phase != GamePhase::Aiming && phase != GamePhase::Fly;
  UpdateState();
}

void PanelDriveOff::UpdateState() {
  constexpr float walkingPace = 5;  // km/h
  object->SetActive(isBeforeRamp_ && statistics_ && statistics_->Speed()->current < walkingPace);
}

ENGINE_TYPE(PanelDriveOff)

}  // namespace Morvik
