#pragma once

#include "engine/maths/Vector2.h"
#include "engine/objects/Type.h"
#include "world/cameras/PlainMainCamera.h"

namespace Morvik {

class AutoAimer;
class Recoil;

// The eyes of a shooter's unit: the look pitches the camera and yaws the body, in each physics step, and then
// it sends Aiming [point, ray]. It reads the axes as one dictionary.
class FirstPersonCamera : public PlainMainCamera {
 public:
  // Degrees a second for a look of 1: to the side, up and down.
  engine::Vector2 sencitivityNormal = {100, 50};
  engine::Vector2 sencitivityZoom = {10, 5};
  // A step takes the sum of the looks since the last step, not the latest look. For a mouse, whose look is
  // the way of one frame: else the same way turns further the fewer frames there are.
  bool sumsLooks = false;
  Ref<engine::Camera> camera;
  Ref<engine::Transform> rotationObject;  // the body
  Ref<Recoil> recoil;
  // Where the eyes go.
  Ref<engine::Transform> normalPosition;
  Ref<engine::Transform> crouchPosition;
  Ref<engine::Transform> deathPosition;
  Ref<engine::Transform> cameraTransform;  // from which it aims
  int32_t mask = 0;                        // the layers at which it aims
  Ref<engine::Camera> handsCamera;         // may be none; its second child is the hands
  Ref<AutoAimer> autoAimer;

  FirstPersonCamera();
  void Reaction(Message message, const Params& parameters) override;
  engine::Camera* Camera() override;
  // That of its object, if it has one.
  ICameraEffecter* Effecter() override;
  // With the zoom and the player's option.
  engine::Vector2 Sencitivity();
  // Level, and the way its unit was placed.
  void LookAhead();

  static void Describe(engine::Type& type);

 protected:
  void WhenStarted() override;
  void WhenEnabled() override;
  void WhenDisabled() override;
  void EachStep() override;

 private:
  bool InZoom();
  void ToggleScope();
  void SetAlive(bool alive);
  void OnRecoil(float power);
  Routine KickSoon(float power);
  void FollowTarget();
  engine::Vector2 TakeLooks();
  void Look(float seconds);
  engine::Transform* Hands();
  void Check(engine::Faults& faults);

  engine::Vector2 axis_;
  engine::Vector2 looksSinceStep_;
  engine::Vector2 lastLook_;
  float lookTime_ = 0;  // seconds of game time from the frame of that to the end of the last step
  float pitch_ = 0;     // in degrees, without the recoil
  float yaw_ = 0;
  Ref<engine::Transform> currentPosition_;
  engine::Vector3 handsPos_;
  Routine kick_;
};

}  // namespace Morvik
