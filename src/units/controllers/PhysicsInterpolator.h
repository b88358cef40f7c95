#pragma once

#include "core/services/BehaviourBase.h"
#include "engine/maths/Quaternion.h"

namespace engine {
class Body;
}  // namespace engine

namespace Morvik {

// Lets an object trail a body smoothly, however far that goes.
class PhysicsInterpolator : public BehaviourBase {
 public:
  Ref<engine::Body> rigidbody;
  Ref<engine::Transform> follower;  // "transform" in content; left out, its own
  float lerpPositionSpeed = 25;     // a second
  float lerpRotationSpeed = 25;

  static void Describe(engine::Type& type);

 protected:
  void WhenStarted() override;
  void EachFrame() override;

 private:
  engine::Vector3 position_;
  engine::Quaternion rotation_;
};

}  // namespace Morvik
