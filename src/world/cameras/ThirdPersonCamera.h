#pragma once

#include <string>

#include "engine/maths/Vector2.h"
#include "engine/objects/Type.h"
#include "world/cameras/PlainMainCamera.h"

namespace Morvik {

// Sits on the hero of the last HeroChase, turns round him with the look, and sends Aiming [point, ray] in
// each physics step. It reads one message for each axis.
class ThirdPersonCamera : public PlainMainCamera {
 public:
  Ref<engine::Transform> rig;     // what sits on the target; "transform" in content
  Ref<engine::Transform> xJoint;  // pitches
  Ref<engine::Transform> yJoint;  // yaws
  Ref<engine::Camera> camera;
  Ref<engine::Transform> cameraTransform;  // from which it aims; its local z is the distance from the joints
  int32_t mask = 0;                        // the layers at which it aims

  void Reaction(Message message, const Params& parameters) override;
  std::string Name() override { return Description(); }
  // The whole object.
  void Activate(bool on) override;
  engine::Camera* Camera() override;
  engine::Transform* Transform() override { return rig; }
  void SetTarget(engine::Transform* target) override { target_ = target; }

  static void Describe(engine::Type& type);

 protected:
  void WhenStarted() override;
  void EachFrame() override;
  void EachStep() override { Aim(cameraTransform, mask); }

 private:
  void Check(engine::Faults& faults);

  Ref<engine::Transform> target_;
  engine::Vector2 axis_;  // degrees a frame: pitch and yaw
};

}  // namespace Morvik
