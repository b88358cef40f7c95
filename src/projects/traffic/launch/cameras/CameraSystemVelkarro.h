#pragma once

#include "core/messages/Subscriber.h"
#include "core/values/Clamper.h"
#include "engine/maths/Quaternion.h"
#include "projects/traffic/CamState.h"
#include "projects/traffic/cars/CameraSystemTraffic.h"

namespace Morvik {

class CameraStartAnimation;
class StageCamData;

// Films a launch: from behind the car, then the driver in flight, and where he lands. SwitchCamera [CamState]
// says how.
class CameraSystemVelkarro : public CameraSystemTraffic {
 public:
  // While the player aims, the parent of the camera goes from the first place to the second, over the ramp.
  Ref<engine::Transform> normalPosition;
  Ref<engine::Transform> cartapultPosition;
  Ref<engine::Transform> cameraParent;
  Ref<engine::Transform> rotator;  // tilts the view
  Ref<CameraStartAnimation> startAnimation;
  // The rig's speed, in metres a tick of 0.02 seconds, widens the view, in degrees.
  Ref<Clamper> fov = New<Clamper>(40.0f, 40.0f, 50.0f);
  Ref<Clamper> velocity = New<Clamper>(40.0f, 40.0f, 50.0f);
  Ref<StageCamData> stageData;

  engine::Transform* NormalPosition() const { return normalPosition; }
  engine::Transform* CartapultPosition() const { return cartapultPosition; }
  engine::Transform* CameraParent() const { return cameraParent; }
  void SetStage(StageCamData* stage);
  CamState GetCurrentState() const { return currentState_; }

  void Reaction(Message message, const Params& parameters) override;
  // From the car to its driver, without a jump to his place.
  void PassTo(engine::Transform* driver);
  // Tilts the view within real seconds.
  void SetRotator(float angle, float time);
  void PlayStartAnimation();

  static void Describe(engine::Type& type);

 protected:
  void WhenCreated() override;
  void WhenStarted() override;
  void EachFrame() override;

 private:
  void Switch(CamState state);
  void Turn(const engine::Vector3& direction, float factor);
  engine::Vector3 FollowedPoint() const;
  void Follow(float delta);
  Routine Tilt(float angle, float time);
  void SetAiming(bool isAiming);
  // Raises the camera to where the stage wants it for the perspective view.
  void SetStageView(bool isOn);
  Routine Lift(Ref<engine::Transform> goal);
  Routine FollowSpeed();

  CamState currentState_ = CamState::None;
  CamState oldState_ = CamState::None;
  engine::Quaternion cashedRotation_ = engine::Quaternion::Identity();
  engine::Vector3 targetPosition_;  // of the perspective view
  engine::Vector3 gap_;             // to the followed point, after a change of the target
  Routine tilt_;
  bool isAiming_ = false;
  bool hasStageView_ = false;
  Routine lift_;
  Routine speed_;
};

}  // namespace Morvik
