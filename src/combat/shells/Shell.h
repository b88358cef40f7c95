#pragma once

#include <vector>

#include "engine/maths/Vector3.h"
#include "engine/objects/Object.h"
#include "engine/objects/Ref.h"

namespace engine {
class Body;
class Transform;
}  // namespace engine

namespace Morvik {

class Settings;

// Base of the ways in which a shell flies.
class Shell : public engine::Object {
 public:
  // At each physics step.
  virtual void FixedUpdate() {}
  // The target may be none, the trajectory empty.
  virtual void Init(engine::Body* rigidbody, engine::Transform* target, const engine::Vector3& point,
                    const std::vector<engine::Vector3>& trajectory, Settings* settings);

 protected:
  // Turns towards the direction at its RotationSpeed, and pushes ahead with its Speed.
  void Steer(const engine::Vector3& direction);

  Link<engine::Body> rigidbody;
  Link<engine::Transform> target;
  engine::Vector3 point;  // at which it was aimed
  std::vector<engine::Vector3> trajectory;
  Ref<Settings> settings;
};

}  // namespace Morvik
