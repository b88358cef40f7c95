#pragma once

#include <string>
#include <vector>

#include "core/services/BehaviourBase.h"

namespace engine {
class BoxCollider;
}  // namespace engine

namespace Morvik {

// A door of a map. At its start it gets a copy of the logic that all doors share: breaking, hit points, ram
// and swing.
class DoorInitializer : public BehaviourBase {
 public:
  std::vector<Ref<engine::Transform>> doors;  // its leaves; left empty, all that is below it
  Ref<engine::SceneObject> logic;             // left out, "Prefabs/Objects/doors.logic"
  std::string id;                             // unique in its scene

  // Both none before its start.
  engine::SceneObject* LogicInstance() const { return logicInstance_; }
  engine::BoxCollider* TriggerCollider() const;

  static void Describe(engine::Type& type);

 protected:
  void WhenStarted() override;

 private:
  Link<engine::SceneObject> logicInstance_;
  Link<engine::BoxCollider> triggerCollider_;
};

}  // namespace Morvik
