/*
 * Turns the comings and goings of single colliders into those of whole units. Enter and Exit keep
 * the list of colliders and compare it with what Units makes of it, so a unit is reported only
 * with its first collider in and its last one out. Units also drops colliders that are gone or
 * switched off, and since Contains asks it, each check cleans the list.
 */
#include "projects/skelvane/map/ZoneOccupants.h"

#include <algorithm>

#include "engine/physics/Collider.h"
#include "projects/skelvane/map/MapUnits.h"
#include "units/controllers/IUnitController.h"

namespace Morvik {

IUnitController* ZoneOccupants::Enter(engine::Collider* collider) {
  IUnitController* unit = MapUnits::UnitOf(collider);
  if (!unit) return nullptr;
  // Asked before the collider is listed, since afterwards the unit would always be found.
  const bool isNew = !Contains(unit);
  if (std::find(colliders_.begin(), colliders_.end(), collider) == colliders_.end())
    colliders_.emplace_back(collider);
  return isNew ? unit : nullptr;
}

IUnitController* ZoneOccupants::Exit(engine::Collider* collider) {
  // Taken off first, so that Contains sees only the unit's other colliders. With two inside, the
  // first exit answers none and the second the unit.
  if (std::erase(colliders_, collider) == 0) return nullptr;
  IUnitController* unit = MapUnits::UnitOf(collider);
  return Contains(unit) ? nullptr : unit;
}

std::vector<IUnitController*> ZoneOccupants::Units() {
  std::erase_if(colliders_, [](engine::Collider* collider) { return !collider || !collider->IsOn(); });
  std::vector<IUnitController*> units;
  for (engine::Collider* collider : colliders_) {
    IUnitController* unit = MapUnits::UnitOf(collider);
    if (unit && std::ranges::count(units, unit) == 0) units.push_back(unit);
  }
  return units;
}

bool ZoneOccupants::Contains(IUnitController* unit) { return std::ranges::count(Units(), unit) > 0; }

}  // namespace Morvik
