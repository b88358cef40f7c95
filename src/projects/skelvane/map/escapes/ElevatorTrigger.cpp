/*
 * Tracks who is inside by the parent of each collider that enters or leaves, listing each parent
 * once.
 */
#include "projects/skelvane/map/escapes/ElevatorTrigger.h"

#include <algorithm>

#include "engine/objects/Type.h"
#include "engine/physics/Collider.h"
#include "engine/scene/SceneObject.h"

namespace Morvik {

const std::vector<Ref<engine::SceneObject>>& ElevatorTrigger::Units() {
  // Objects destroyed or switched off inside are dropped at reading, without waiting for a leave
  // event; one switched on again needs a new enter event.
  std::erase_if(units, [](engine::SceneObject* unit) { return !unit || !unit->IsActive(); });
  return units;
}

void ElevatorTrigger::WhenTriggerEntered(engine::Collider* other) {
  engine::Transform* unit = other->transform->Parent();
  if (unit && std::find(units.begin(), units.end(), unit->object) == units.end())
    units.emplace_back(unit->object);
}

void ElevatorTrigger::WhenTriggerLeft(engine::Collider* other) {
  if (engine::Transform* unit = other->transform->Parent()) std::erase(units, unit->object);
}

ENGINE_TYPE(ElevatorTrigger)

}  // namespace Morvik
