#pragma once

#include <vector>

#include "core/values/Clamper.h"
#include "ui/pages/Page.h"
#include "world/cameras/PlainMainCamera.h"

namespace Morvik {

// The camera of a hub: its object turns slowly, and with it the camera below. The mouse drags, the wheel
// zooms.
class CameraInBase : public PlainMainCamera {
 public:
  std::vector<Page> enablePages;            // on all others its object is off
  std::vector<Morvik::StaticType> senders;  // whom it hears; pages come from UI
  float rotationSpeed = 3;                  // degrees a second
  float zoomSpeed = 3;
  Ref<Clamper> zoom;       // the field of view
  bool mainCamera = true;  // it registers, also in the switcher
  bool chase = false;      // neither turns nor zooms

  void Reaction(Message message, const Params& parameters) override;
  // The first one below it.
  engine::Camera* Camera() override;
  // Turns it to this yaw, the shorter way.
  Routine Move(float target);

  static void Describe(engine::Type& type);

 protected:
  void WhenCreated() override;
  void WhenStarted() override;
  void EachFrame() override;
  void WhenDestroyed() override;

 private:
  void SetYaw(float degrees);

  Link<engine::Camera> camera_;
  float rotationSpeedSave_ = 6;
  float targetRotation_ = 0;  // as far as Move has come
};

}  // namespace Morvik
