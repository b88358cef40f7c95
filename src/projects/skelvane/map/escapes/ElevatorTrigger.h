#pragma once

#include <vector>

#include "engine/scene/Component.h"

namespace Morvik {

// Lists the units inside a cabin.
class ElevatorTrigger : public engine::Component {
 public:
  // The objects above the colliders that are in its trigger.
  const std::vector<Ref<engine::SceneObject>>& Units();

 protected:
  void WhenTriggerEntered(engine::Collider* other) override;
  void WhenTriggerLeft(engine::Collider* other) override;

 private:
  std::vector<Ref<engine::SceneObject>> units;
};

}  // namespace Morvik
