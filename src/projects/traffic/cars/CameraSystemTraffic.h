#pragma once

#include "core/services/StaticBehaviour.h"
#include "world/cameras/IMainCamera.h"

namespace engine {
class Body;
}

namespace Morvik {

// A rig that stays ahead of a car and turns after it. The camera is below it and moves back and forth.
class CameraSystemTraffic : public StaticBehaviour, public virtual IMainCamera {
 public:
  float speed = 10;   // metres a second
  float offset = 3;   // metres ahead of the car
  float zoomZ = -10;  // where the camera is before and after a run
  float zoomTime = 3;
  float rotationSpeed = 10;
  float targetZ = 0;             // where it is during the run
  float velocityOffset = 0.15f;  // seconds by which the rig lags behind
  Ref<engine::Camera> camera;

  Morvik::StaticType StaticType() override { return StaticType::MainCamera; }
  ICameraEffecter* Effecter() override { return nullptr; }
  engine::Camera* Camera() override { return camera; }
  engine::Transform* Transform() override { return transform; }
  engine::Vector3 PointFromCamera() override { return {}; }
  void SetTarget(engine::Transform* target) override;

  bool CanRotate() const { return canRotate_; }
  void SetCanRotate(bool value) { canRotate_ = value; }
  bool CanMove() const { return canMove_; }
  void SetCanMove(bool value) { canMove_ = value; }
  engine::Transform* Target() const { return target_; }

  // Puts the rig at its place by the target.
  void SetTargetPosition();
  // Puts it on the target itself, which changes unless there is none.
  void SetTargetImmediately(engine::Transform* target);
  void SetTargetRotation();
  void SetTargetRotation(engine::Transform* look);
  void StartZoom();
  // To the car, or back.
  void SetZoom(bool reverse);
  void SetLook(engine::Transform* target) { lookTarget_ = target; }

  static void Describe(engine::Type& type);

 protected:
  void WhenStarted() override;
  void EachFrame() override;
  // Those of the target as it is drawn, so that the picture doesn't judder.
  engine::Vector3 TargetPosition() const;
  engine::Quaternion TargetRotation() const;
  bool HasTarget() const;
  const engine::Body* TargetBody() const { return targetRigidbody_; }

 private:
  Routine Zoom(float time, bool reverse);
  void PlaceCamera();

  Ref<engine::Transform> target_;
  Ref<engine::Transform> lookTarget_;
  Ref<engine::Body> targetRigidbody_;
  bool canRotate_ = true;
  bool canMove_ = true;
  float z_ = 0;
  Routine zoom_;
};

}  // namespace Morvik
