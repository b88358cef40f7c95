/*
 * Turns bare door leaves into a working door by copying a logic prefab below them and handing the
 * leaves to its parts. The order matters: the leaves are gathered first, then the logic is copied,
 * then its crash, ram and swing parts receive the leaves before they start. The same id goes to
 * the interactive object and to the hit points. Without a prefab the door logs an error and keeps
 * neither logic nor zone.
 */
#include "projects/skelvane/map/doors/DoorInitializer.h"

#include "combat/health/IHPSystemDispatcher.h"
#include "combat/interaction/InteractiveSimpleBehaviour.h"
#include "core/services/OptionalServices.h"
#include "engine/content/Resources.h"
#include "engine/objects/Log.h"
#include "engine/objects/Type.h"
#include "engine/physics/BoxCollider.h"
#include "engine/scene/Instantiate.h"
#include "engine/scene/SceneObject.h"
#include "engine/scene/Transform.h"
#include "projects/skelvane/health/SimpleHPSystem.h"
#include "projects/skelvane/map/doors/BaseRamSystem.h"
#include "projects/skelvane/map/doors/DoorSwitcherOnDoor.h"
#include "projects/skelvane/map/doors/SimpleCrashSystem.h"

namespace Morvik {

void DoorInitializer::WhenStarted() {
  // Done before the logic is copied below this transform, or the parts of the logic would be taken
  // for leaves too.
  if (doors.empty()) {
    for (engine::Transform* part : object->GetAllBelow<engine::Transform>()) {
      if (part != transform) doors.emplace_back(part);
    }
  }
  if (!logic) logic = engine::Resources::Load<engine::SceneObject>("Prefabs/Objects/doors.logic");
  if (!logic) return engine::Log::Error("The door '" + object->name + "' has no logic", this);

  logicInstance_ = engine::Instantiate(logic, transform);
  // Now, since an interactive object changes its name when it starts.
  if (engine::Transform* trigger = logicInstance_->transform->FindBelow("trigger_use"))
    triggerCollider_ = trigger->object->Get<engine::BoxCollider>();
  if (auto* crash = logicInstance_->GetBelow<SimpleCrashSystem>())
    crash->objectsToDisable.insert(crash->objectsToDisable.end(), doors.begin(), doors.end());
  if (auto* ram = logicInstance_->GetBelow<BaseRamSystem>())
    ram->objectsToDisable.insert(ram->objectsToDisable.end(), doors.begin(), doors.end());
  // Its start builds one swing state for each entry of this list, so a leaf added later would not
  // move.
  if (auto* switcher = logicInstance_->GetBelow<DoorSwitcherOnDoor>())
    switcher->doors.insert(switcher->doors.end(), doors.begin(), doors.end());
  if (auto* interactive = logicInstance_->GetBelow<InteractiveSimpleBehaviour>()) interactive->SetId(id);
  if (auto* hitPoints = logicInstance_->GetBelow<SimpleHPSystem>(true)) {
    // The id is set before the hit points are registered, so the registry does not receive them
    // without it.
    hitPoints->SetNetId(id);
    if (IHPSystemDispatcher* registry = OptionalServices::HPSystemDispatcher())
      registry->AddHPSystem(hitPoints);
  }
}

engine::BoxCollider* DoorInitializer::TriggerCollider() const { return triggerCollider_; }

void DoorInitializer::Describe(engine::Type& type) {
  type.Field("doors", &DoorInitializer::doors);
  type.Field("logic", &DoorInitializer::logic);
  type.Field("id", &DoorInitializer::id);
}
ENGINE_TYPE(DoorInitializer)

}  // namespace Morvik
