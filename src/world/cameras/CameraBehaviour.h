#pragma once

#include "core/services/StaticBehaviour.h"
#include "engine/maths/Ray.h"
#include "world/cameras/IMainCamera.h"

namespace Morvik {

// Base of the main cameras that hear the input service and the game manager. Like other services it lives on
// across scenes, unless `dontDestroy` is off.
class CameraBehaviour : public StaticBehaviour, public virtual IMainCamera {
 public:
  Ref<engine::Transform> rig;  // what moves with the view; "transform" in content
  Ref<engine::Camera> mainCamera;

  Morvik::StaticType StaticType() override { return StaticType::MainCamera; }

  ICameraEffecter* Effecter() override;
  void SetEffecter(ICameraEffecter* effecter);
  engine::Camera* Camera() override;
  engine::Transform* Transform() override { return rig; }
  // What the ray hits within 100 metres, else the origin of the world.
  engine::Vector3 PointFromCamera() override;
  void SetTarget(engine::Transform*) override {}
  // Through the middle of the screen.
  virtual engine::Ray GetRay();
  engine::Ray RayFromCamera() { return GetRay(); }
  // Takes its own object as the rig, and the first camera below it.
  void InitComponents();
  // An object that is turned as the last top-down camera was when it was first asked for, but level.
  static engine::Transform* Root();

  static void Describe(engine::Type& type);

 protected:
  // Makes this the camera of which Root speaks.
  void BecomeInstance();
  // Without a rig it complains, and hears nothing.
  void WhenStarted() override;

 private:
  Ref<ICameraEffecter> effecter_;
};

}  // namespace Morvik
