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
  isWaiting_ = phase != GamePhase::Aiming && phase != GamePhase::Fly;
  UpdateState();
}

// A car that has left the track stands too, but then it is too late.
void PanelDriveOff::UpdateState() {
  constexpr float walkingPace = 5;  // km/h
  if (statistics_ && statistics_->Speed()->current >= walkingPace) isWaiting_ = false;
  object->SetActive(isWaiting_ && statistics_);
}

ENGINE_TYPE(PanelDriveOff)

}  // namespace Morvik
