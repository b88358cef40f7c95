#pragma once

#include <string>

#include "core/services/PlainService.h"
#include "world/cameras/IMainCamera.h"
#include "world/cameras/SwitchableCamera.h"

namespace Morvik {

// Base of the main cameras that end with their scene and take part in switching.
class PlainMainCamera : public PlainService, public SwitchableCamera, public virtual IMainCamera {
 public:
  Morvik::StaticType StaticType() override { return StaticType::MainCamera; }
  // "[CameraInBase] Stand": its class and the name of its scene object.
  std::string Description() override;
  void AddSubscriber(ISubscriber* subscriber) override;

  bool IsMain() override { return true; }
  void Activate(bool on) override;
  ICameraEffecter* Effecter() override { return nullptr; }
  engine::Transform* Transform() override { return transform; }
  engine::Vector3 PointFromCamera() override { return pointFromCamera_; }
  void SetTarget(engine::Transform*) override {}

 protected:
  // Finds what lies straight ahead of the eye on these layers, and sends Aiming [point, ray].
  void Aim(engine::Transform* eye, int32_t mask);

  // Subclasses that have their own call these as well.
  void WhenStarted() override { RegisterInSwitcher(); }
  void WhenDestroyed() override;

 private:
  engine::Vector3 pointFromCamera_;
};

}  // namespace Morvik
