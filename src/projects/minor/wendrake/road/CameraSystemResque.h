#pragma once

#include "core/services/StaticBehaviour.h"
#include "world/cameras/IMainCamera.h"

namespace Morvik::WENDRAKE {

// Carries the camera below it to a point ahead of its target.
class CameraSystemResque : public StaticBehaviour, public virtual IMainCamera {
 public:
  float speed = 10;  // the part of the way that it covers in a second
  Ref<engine::Transform> target;
  float offset = 3;  // metres ahead of the target
  Ref<engine::Camera> camera;
  // A zoom moves the camera from here to the rig's own place; in reverse it moves away.
  float zoomZ = -10;
  float zoomTime = 3;  // seconds

  Morvik::StaticType StaticType() override { return StaticType::MainCamera; }
  ICameraEffecter* Effecter() override { return nullptr; }
  engine::Camera* Camera() override { return camera; }
  engine::Transform* Transform() override { return transform; }
  engine::Vector3 PointFromCamera() override { return {}; }
  void SetTarget(engine::Transform* value) override { target = value; }

  // The camera stands at the beginning of its zoom at once.
  void StartZoom();
  void SetZoom(bool reverse);

  static void Describe(engine::Type& type);

 protected:
  void EachFrame() override;

 private:
  Routine Zoom(bool reverse);

  Routine zoom_;
};

}  // namespace Morvik::WENDRAKE
