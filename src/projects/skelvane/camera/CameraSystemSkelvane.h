#pragma once

#include <vector>

#include "core/services/StaticBehaviour.h"
#include "engine/graphics/Camera.h"
#include "engine/objects/Map.h"
#include "projects/skelvane/camera/CameraAnimation.h"
#include "world/cameras/IMainCamera.h"

namespace Morvik {

class IUnitController;

// The camera rig of a match. It follows the player's unit, and plays short animations on its "systems":
// nested pivots, so that animations which run at the same time add up.
class CameraSystemSkelvane : public StaticBehaviour, public virtual IMainCamera {
 public:
  Ref<engine::Camera> camera;  // innermost in the rig; its local z is the distance
  Ref<engine::Transform> target;
  Ref<engine::Transform> rotator;  // tilts the view
  std::vector<Ref<engine::Transform>> systems;
  float lerpSpeed = 5, lerpRotationSpeed = 3;  // how fast position and heading follow, per second
  float offset = 0.5f;                         // metres ahead of the target at which the rig aims
  bool rotation = false;                       // `yRotator` turns with the target
  Ref<engine::Transform> yRotator;
  // Amplitudes and angular rates of the projection's shear, and its overall strength from 0 to 1.
  float matrixCoeffX = 0.2f, matrixCoeffY = 0.2f, matrixTimeX = 0.2f, matrixTimeY = 0.2f;
  float matrixCoeff = 0;

  Morvik::StaticType StaticType() override { return StaticType::MainCamera; }
  ICameraEffecter* Effecter() override { return nullptr; }
  engine::Camera* Camera() override { return camera; }
  engine::Transform* Transform() override { return transform; }
  engine::Vector3 PointFromCamera() override { return {}; }
  // Jumps there at once.
  void SetTarget(engine::Transform* newTarget) override;

  // The hangar has a camera of its own, so the rig neither draws nor listens there.
  void SetShown(bool shown);
  void SetPostEffects(bool on) { camera->postProcessing = on; }
  // The picture sways. It fades in and out over three seconds.
  bool Matrix() const { return matrix_; }
  void SetMatrix(bool on);
  // Turns the rig towards `angles`, the more the nearer the player's unit is to the point; and back.
  void StartPointAnimation(engine::Transform* point, const engine::Vector3& angles);
  void StopPointAnimation();

  // The animations, in CameraSystemSkelvane.Animations.cpp.

  // Refused while the same animation plays or returns, and when no system is free.
  void StartAnimation(CameraAnimation anim, const Params& payload);
  // Returns its systems to rest, after `delay` seconds if that is above 0.
  void StopAnimation(CameraAnimation type, float delay);
  // Puts all systems to rest at once. They stay occupied until their animations are stopped.
  void Reset(float delay);
  // Occupies the first free system; none when all are in use.
  engine::Transform* UseAvailableSystem(CameraAnimation animation);
  // `index` gets the first system that carries the animation, or -1.
  bool HasAnimationOfType(CameraAnimation type, int32_t& index) const;

  static void Describe(engine::Type& type);

 protected:
  void WhenStarted() override;
  void EachFrame() override;

 private:
  void Follow();
  void Shear();
  int32_t FadeShear(float strength);
  void EndShear();
  void SetDistanceByRole();
  Routine TurnToPoint(Ref<engine::Transform> point, engine::Vector3 angles);
  Routine TurnBack();

  std::vector<int32_t> StartTweens(CameraAnimation anim, engine::Transform* system, const Params& payload);
  std::vector<int32_t> StartWindowEscape(engine::Transform* system);
  std::vector<int32_t> ShakeViewport();
  int32_t TweenFieldOfView(float degrees, float seconds);
  Routine StopLater(CameraAnimation type, float delay);
  Routine ClearSystem(CameraAnimation type, int32_t system, float delay);

  Link<IUnitController> current_;  // for whom the distance was set
  engine::Vector3 defaultRotation_, lastPosition_;
  int32_t defaultCullingMask_ = -1;
  bool matrix_ = false;
  engine::Map<int32_t, CameraAnimation> systemsInUse_;
  engine::Map<CameraAnimation, std::vector<int32_t>> tweens_;
  Routine pointRoutine_;
};

}  // namespace Morvik
