/*
 * Switches two hints by the car's speed and the game phase: the object itself until the car first
 * moves, and rectStuck when it has later been slow for too long. Speed changes, new statistics and
 * phases all lead to UpdateState.
 */
#include "projects/traffic/screens/launch/run/PanelDriveOff.h"

#include "core/helpers/ExtensionMethods.h"
#include "core/values/Clamper.h"
#include "engine/objects/Type.h"
#include "engine/scene/Client.h"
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
  // During Fly both hints are off.
  isDriven_ = phase != GamePhase::Fly;
  // A pause ends with the phase Moving too.
  if (phase != GamePhase::Moving) isWaiting_ = isDriven_ && phase != GamePhase::Aiming;
  UpdateState();
}

void PanelDriveOff::UpdateState() {
  constexpr float walkingPace = 5;  // km/h
  constexpr float stuckTime = 2;    // a car that has left the track stands too, but its attempt ends before
  const float now = engine::Client::Current().clock.Now();
  const bool moves = statistics_ && statistics_->Speed()->current >= walkingPace;
  if (moves) isWaiting_ = false;
  // While the car waits for its first move the time is kept fresh, so standing at the start
  // doesn't count as stuck.
  if (moves || isWaiting_) movedTime_ = now;
  object->SetActive(isWaiting_ && statistics_);
  // With the last movement at 7.5 s, an update at 9 s keeps this hidden and one at 10 s shows it,
  // as 2.5 is more than 2.
  ExtensionMethods::SafeSetGOstate(rectStuck, isDriven_ && statistics_ && now - movedTime_ > stuckTime);
}

void PanelDriveOff::Describe(engine::Type& type) { type.Field("rectStuck", &PanelDriveOff::rectStuck); }
ENGINE_TYPE(PanelDriveOff)

}  // namespace Morvik
