/*
 * Answers a departure's questions by passing them to the ElevatorManager above its own object,
 * looked up afresh at each call. Without one nothing leaves, nobody is taken, and both times are
 * 0.
 */
#include "projects/skelvane/map/escapes/ElevatorTerms.h"

#include "combat/interaction/LocalUnit.h"
#include "engine/objects/Type.h"
#include "engine/scene/SceneObject.h"
#include "projects/skelvane/map/escapes/ElevatorManager.h"
#include "projects/skelvane/match/HuntTeams.h"
#include "units/controllers/IUnitController.h"

namespace Morvik {

ElevatorManager* ElevatorTerms::Elevator() const { return object->GetAbove<ElevatorManager>(); }

bool ElevatorTerms::IsLeaving() const {
  const ElevatorManager* elevator = Elevator();
  return elevator && elevator->IsComing();
}

bool ElevatorTerms::Takes(IUnitController* unit) const {
  const ElevatorManager* elevator = Elevator();
  // Hunters are refused before the elevator is asked about the unit's position.
  return elevator && unit->Team() != HuntTeams::hunter && elevator->Takes(unit->Transform()->Position());
}

std::string ElevatorTerms::Lack() {
  if (!Elevator()) return "";
  IUnitController* player = LocalUnit::Current();
  // With no local player this reads ".coming". The wait only matters once nothing is leaving, so 5
  // seconds left gives ".away" and 0 gives ".idle".
  if (IsLeaving()) return player && Takes(player) ? ".here" : ".coming";
  return Wait() > 0 ? ".away" : ".idle";
}

float ElevatorTerms::Wait() {
  const ElevatorManager* elevator = Elevator();
  return elevator ? elevator->TimeLeft() : 0;
}

float ElevatorTerms::Earliest() {
  const ElevatorManager* elevator = Elevator();
  return elevator ? elevator->EarliestDeparture() : 0;
}

ENGINE_TYPE(ElevatorTerms)

}  // namespace Morvik
