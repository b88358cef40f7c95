#pragma once

#include "core/services/StaticBehaviour.h"
#include "core/values/Clamper.h"
#include "engine/maths/Quaternion.h"
#include "world/cameras/IMainCamera.h"

namespace Morvik::KRV {

// Sits on the player's unit and looks ahead. On its way to a stop point it turns to the enemy who waits
// there.
class CameraSystemKRV : public StaticBehaviour, public virtual IMainCamera {
 public:
  Ref<engine::Camera> camera;  // below it

  Morvik::StaticType StaticType() override { return StaticType::MainCamera; }
  ICameraEffecter* Effecter() override;
  engine::Camera* Camera() override { return camera; }
  engine::Transform* Transform() override { return transform; }
  engine::Vector3 PointFromCamera() override;
  void SetTarget(engine::Transform* target) override;

  // The aim point of an enemy, or none.
  void SetLookTarget(engine::Transform* target);
  void SetStopPoint(engine::Transform* point);

  static void Describe(engine::Type& type);

 protected:
  void EachFrame() override;

 private:
  void Move(float blend);
  void Look(float blend);
  // The rest orientation is that of the object above.
  engine::Quaternion RestRotation() const;

  Ref<engine::Transform> target_;
  Ref<engine::Transform> lookTarget_;
  Ref<engine::Transform> stopPoint_;
  Ref<Clamper> distanceToStopPoint_ = New<Clamper>(0.5f, 1, 1);
  // From where the two turn.
  engine::Quaternion lastRotationSystem_ = engine::Quaternion::Identity();
  engine::Quaternion lastRotationCamera_ = engine::Quaternion::Identity();
};

}  // namespace Morvik::KRV
