/*
 * Moves the launch camera's rig in a way that depends on the current state. Messages arrive in
 * Reaction and change the state or the aiming view; EachFrame then turns the rig for that state
 * and, where moving is allowed, lets it follow the target. Field of view, tilt and the camera
 * parent's pose run beside this in routines of their own, paced by real time. Aiming and the
 * stage's perspective view share one routine, so the later request replaces the earlier.
 */
#include "projects/traffic/launch/cameras/CameraSystemVelkarro.h"

#include <algorithm>

#include "core/messages/Message.h"
#include "core/services/ExtensionsBase.h"
#include "engine/graphics/Camera.h"
#include "engine/maths/Maths.h"
#include "engine/objects/Type.h"
#include "engine/physics/Body.h"
#include "engine/scene/SceneObject.h"
#include "engine/tweens/Ease.h"
#include "projects/traffic/launch/RealTicks.h"
#include "projects/traffic/launch/cameras/CameraStartAnimation.h"
#include "projects/traffic/launch/stages/StageLogic.h"

namespace Morvik {

using engine::Maths;
using engine::Quaternion;
using engine::Vector3;

void CameraSystemVelkarro::WhenCreated() {
  CameraSystemTraffic::WhenCreated();
  cashedRotation_ = transform->Rotation();
}

void CameraSystemVelkarro::WhenStarted() {
  CameraSystemTraffic::WhenStarted();
  ExtensionsBase::AddSubscriber(StaticType::UI, this);
  Start(FollowSpeed(), &speed_);
}

void CameraSystemVelkarro::Reaction(Message message, const Params& parameters) {
  if (message == Message::SwitchCamera && parameters.Count<CamState>() > 0)
    Switch(parameters.Get<CamState>());
  if (message == Message::AimingStart) SetAiming(true);
  if (message == Message::AimingFinish || message == Message::ToHangar) SetAiming(false);
}

void CameraSystemVelkarro::Switch(CamState state) {
  currentState_ = state == CamState::TargetLevel ? CamState::TargetVehicleMove : state;
  // A repeated state ends here, so the jump to the vehicle below happens only on a real change.
  if (currentState_ == oldState_) return;
  SetCanMove(currentState_ != CamState::TargetCharStop && currentState_ != CamState::Perspective);
  if (currentState_ == CamState::Perspective && Target()) {
    const float distance = stageData ? stageData->perspectiveViewDistance : 20;
    // Backs off from the target along the present line of sight, but stays at least 0.5 above it:
    // for a target at height 2, no lower than 2.5.
    targetPosition_ = TargetPosition() - transform->Forward() * distance;
    targetPosition_.y = std::max(targetPosition_.y, TargetPosition().y + 0.5f);
  }
  if (currentState_ == CamState::TargetVehicleMove && HasTarget()) transform->SetPosition(TargetPosition());
  oldState_ = currentState_;
  SetStageView(currentState_ == CamState::Perspective && stageData && stageData->perspectiveTransf);
}

void CameraSystemVelkarro::Turn(const Vector3& direction, float factor) {
  if (direction.Length() > 0.001f)
    transform->SetRotation(Maths::Slerp(transform->Rotation(), Quaternion::LookRotation(direction), factor));
}

void CameraSystemVelkarro::EachFrame() {
  if (!HasTarget()) return;
  const float delta = engine::Client::Current().clock.Delta();
  const float turn = delta * rotationSpeed;
  // Level, so that a ramp doesn't turn the view to the sky.
  const Vector3 heading = (TargetRotation() * Vector3::Forward()).Scaled({1, 0, 1});
  switch (currentState_) {
    case CamState::TargetCharMove: {
      // The rig returns to the rotation it was created with, while the camera inside it turns on
      // its own to keep the target in view.
      transform->SetRotation(Maths::Slerp(transform->Rotation(), cashedRotation_, turn));
      engine::Transform* eye = camera->transform;
      eye->SetRotation(
          Maths::Slerp(eye->Rotation(), Quaternion::LookRotation(TargetPosition() - eye->Position()), delta));
      break;
    }
    case CamState::TargetCharStop:
      Turn(TargetPosition() - transform->Position(), turn);
      break;
    case CamState::Perspective:
      transform->SetPosition(
          Maths::Lerp(transform->Position(), targetPosition_, Maths::Clamp(delta, 0.0f, 1.0f)));
      break;
    case CamState::SlowToTargetChar:
      Turn(heading, turn * 0.2f);
      break;
    case CamState::TargetVehicleMove:
      if (CanRotate()) Turn(heading, turn);
      break;
    default:
      break;
  }
  if (CanMove()) Follow(delta);
}

Vector3 CameraSystemVelkarro::FollowedPoint() const {
  // The sign of offset depends on whether the rig may rotate, so the point lies on opposite sides
  // of a target before and after PassTo forbids rotation.
  const Vector3 ahead = TargetRotation() * Vector3::Forward() * (CanRotate() ? offset : -offset);
  Vector3 point = TargetPosition() + ahead - TargetBody()->Velocity().Scaled({1, 0, 1}) * velocityOffset;
  point.y = std::max(point.y, TargetPosition().y + 0.1f);
  return point;
}

void CameraSystemVelkarro::Follow(float delta) {
  if (!TargetBody()) return;
  constexpr float closing = 6;  // the part of the gap that goes in a second
  // A frame of 0.02 seconds leaves 88 percent of the gap. A frame longer than a sixth of a second
  // would make the factor negative and throw the rig to the other side, hence the floor of 0.
  gap_ *= std::max(0.0f, 1 - closing * delta);
  transform->SetPosition(Maths::MoveToward(transform->Position(), FollowedPoint() + gap_, speed * delta));
}

Routine CameraSystemVelkarro::FollowSpeed() {
  RealTicks ticks;
  Vector3 last = transform->Position();
  for (;;) {
    co_await engine::NextFrame();
    const int32_t count = ticks.Take();
    // Without a tick, last stays as it is, so the distance counts towards the next frame that has
    // one; this also avoids a division by zero.
    if (count == 0) continue;
    const float metres = last.DistanceTo(transform->Position()) / static_cast<float>(count);
    last = transform->Position();
    velocity->Set(metres * engine::Client::Current().clock.Scale());
    // One step per tick rather than per frame keeps the pace of the widening independent of the
    // frame rate.
    for (int32_t i = 0; i < count; i++)
      camera->fieldOfView = Maths::Lerp(camera->fieldOfView, fov->GetPercent(velocity->Percent()), 0.04f);
  }
}

void CameraSystemVelkarro::PassTo(engine::Transform* driver) {
  const Vector3 place = transform->Position();
  SetTarget(driver);
  SetCanRotate(false);
  // Comes after SetCanRotate, which decides the side of FollowedPoint. The point plus the gap is
  // then the old place, and Follow starts from there while the gap shrinks.
  if (TargetBody()) gap_ = place - FollowedPoint();
  transform->SetPosition(place);
}

void CameraSystemVelkarro::SetRotator(float angle, float time) {
  tilt_.Stop();
  if (rotator) Start(Tilt(angle, time), &tilt_);
}

Routine CameraSystemVelkarro::Tilt(float angle, float time) {
  RealTicks ticks;
  Vector3 angles = rotator->LocalEulerAngles();
  // Degrees per tick by the shorter way round: 10 degrees in 0.5 seconds make 0.4 a tick, over 25
  // ticks.
  const float step = time > 0 ? Maths::DeltaAngle(angles.x, angle) * RealTicks::length / time : 0;
  while (time > 0) {
    co_await engine::NextFrame();
    const float count = static_cast<float>(ticks.Take());
    time -= count * RealTicks::length;
    angles.x += count * step;
    rotator->SetLocalEulerAngles(angles);
  }
  // Sets the exact angle after a last frame that went too far, and at once if time is 0 or less.
  angles.x = angle;
  rotator->SetLocalEulerAngles(angles);
}

void CameraSystemVelkarro::SetAiming(bool isAiming) {
  // The exchange stands last, so isAiming_ changes only if all three transforms are there; an
  // unchanged value starts no new lift.
  if (!cameraParent || !normalPosition || !cartapultPosition ||
      std::exchange(isAiming_, isAiming) == isAiming)
    return;
  lift_.Stop();
  const bool isFromStage = stageData && stageData->targetViewTransf;
  const Ref<engine::Transform>& over = isFromStage ? stageData->targetViewTransf : cartapultPosition;
  Start(Lift(isAiming ? over : normalPosition), &lift_);
}

void CameraSystemVelkarro::SetStageView(bool isOn) {
  // Switch passes true only if the stage has a perspectiveTransf, which is why stageData isn't
  // tested again.
  if (!cameraParent || !normalPosition || std::exchange(hasStageView_, isOn) == isOn) return;
  lift_.Stop();
  Start(Lift(isOn ? stageData->perspectiveTransf : normalPosition), &lift_);
}

Routine CameraSystemVelkarro::Lift(Ref<engine::Transform> goal) {
  constexpr float seconds = 0.5f;  // of real time
  // Starts from the present pose, so a lift that replaces an unfinished one goes on without a
  // jump.
  const Vector3 place = cameraParent->LocalPosition();
  const Quaternion look = cameraParent->LocalRotation();
  for (float time = 0; time < seconds;) {
    co_await engine::NextFrame();
    time += engine::Client::Current().clock.RealDelta();
    const auto part =
        static_cast<float>(engine::EaseAt(engine::Ease::InOutSine, std::min(time / seconds, 1.0f)));
    cameraParent->SetLocalPosition(Maths::Lerp(place, goal->LocalPosition(), part));
    cameraParent->SetLocalRotation(Maths::Slerp(look, goal->LocalRotation(), part));
  }
}

void CameraSystemVelkarro::SetStage(StageCamData* stage) { stageData = stage; }

void CameraSystemVelkarro::PlayStartAnimation() {
  if (startAnimation) startAnimation->PlayRandom();
}

// stageData isn't registered, as SetStage supplies it while the game runs.
void CameraSystemVelkarro::Describe(engine::Type& type) {
  type.Field("normalPosition", &CameraSystemVelkarro::normalPosition);
  type.Field("cartapultPosition", &CameraSystemVelkarro::cartapultPosition);
  type.Field("cameraParent", &CameraSystemVelkarro::cameraParent);
  type.Field("rotator", &CameraSystemVelkarro::rotator);
  type.Field("startAnimation", &CameraSystemVelkarro::startAnimation);
  type.Field("fov", &CameraSystemVelkarro::fov);
  type.Field("velocity", &CameraSystemVelkarro::velocity);
}
ENGINE_TYPE(CameraSystemVelkarro)

}  // namespace Morvik
