#pragma once

#include <string>
#include <vector>

#include "engine/scene/Component.h"

namespace engine {
class Body;
}

namespace Morvik {

// When something on a certain layer first enters its trigger, it destroys chosen parts.
class PhysicsLayerDestroyer : public engine::Component {
 public:
  std::string layer;  // by name; without one it never acts
  float time = 0;     // seconds until they go
  std::vector<Ref<engine::SceneObject>> gameObjects;
  std::vector<Ref<engine::Body>> rigidbodies;
  std::vector<Ref<engine::Collider>> colliders;

  static void Describe(engine::Type& type);

 protected:
  void WhenTriggerEntered(engine::Collider* other) override;

 private:
  bool destroyed_ = false;
};

}  // namespace Morvik
