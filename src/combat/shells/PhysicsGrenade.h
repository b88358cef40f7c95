#pragma once

#include <vector>

#include "combat/shells/Shell.h"
#include "engine/maths/Vector3.h"

namespace engine {
class Body;
class Transform;
}  // namespace engine

namespace Morvik {

class Settings;

// Is thrown once at its Speed, whatever its mass, and tumbles.
class PhysicsGrenade : public Shell {
 public:
  void Init(engine::Body* rigidbody, engine::Transform* target, const engine::Vector3& point,
            const std::vector<engine::Vector3>& trajectory, Settings* settings) override;
};

}  // namespace Morvik
