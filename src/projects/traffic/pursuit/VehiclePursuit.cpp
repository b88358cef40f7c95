/*
 * Drives the car on its wheels. Input messages only store the stick's axes; at each physics step
 * Move turns them, or for a hunter the direction of its target, into a wheel angle, motor torque,
 * brakes and a push ahead. ResetWay, StartGame and EndWay frame a run, and EndWay tells the
 * listeners of OnEndMove how it went. WheelsUpdate, MoveForcesUpdate and Stop are other building
 * blocks for derived cars, which this Move does not use.
 */
#include "projects/traffic/pursuit/VehiclePursuit.h"

#include <cmath>

#include "combat/crashing/CrashableObject.h"
#include "core/messages/Message.h"
#include "core/services/ExtensionsBase.h"
#include "engine/maths/Maths.h"
#include "engine/objects/Type.h"
#include "engine/physics/Body.h"
#include "engine/physics/Collider.h"
#include "engine/scene/Client.h"
#include "engine/scene/SceneObject.h"
#include "media/sound/SoundGetter.h"
#include "projects/traffic/cars/CameraSystemTraffic.h"
#include "projects/traffic/cars/WheelVisual.h"
#include "world/input/Axis.h"

namespace Morvik {

using engine::BodyConstraints;
using engine::Maths;
using engine::Vector3;

namespace {

constexpr float leastThrottle = 0.01f;
constexpr float parkingBrake = 20'000;

float StepSeconds() { return engine::Client::Current().clock.StepLength(); }

float Sign(float value) { return static_cast<float>((value > 0) - (value < 0)); }

}  // namespace

void VehiclePursuit::Reaction(Message message, const Params& parameters) {
  if (message != Message::Axis) return;
  const float value = parameters.Get<float>();
  if (parameters.Get<Axis>() == Axis::Horizontal) {
    horizontalAxis_ = value;
  } else if (parameters.Get<Axis>() == Axis::Vertical) {
    // Smoothed, unlike the horizontal axis: with a frame of 0.02 seconds each message closes a
    // tenth of the gap to the stick.
    verticalAxis_ = Maths::Lerp(verticalAxis_, value, engine::Client::Current().clock.Delta() * 5);
  }
}

void VehiclePursuit::WhenStarted() {
  if (isMe_) ExtensionsBase::AddSubscriber(StaticType::Input, this);
}

void VehiclePursuit::Constrain() {
  rigidbody->SetConstraints(!isMe_ && IsTrain ? BodyConstraints::FreezeY : BodyConstraints::None);
}

void VehiclePursuit::Init(bool isMe) {
  VehicleBase::Init(isMe);
  StopEngine();  // of a run that was left
  // The start of a car that becomes the player's later has passed.
  if (!isMe) return;
  // Removed first, so that a car that already subscribed at its start does not hear each message
  // twice.
  ExtensionsBase::RemoveSubscriber(StaticType::Input, this);
  ExtensionsBase::AddSubscriber(StaticType::Input, this);
}

void VehiclePursuit::StartGame() {
  if (isMe_) Camera->SetZoom(false);
  VehicleBase::StartGame();
  // A revival comes through here too, and a second engine sound must not start over the first.
  StopEngine();
  if (enginePlayer_ && !enginePlayer_->IsEmpty())
    enginePlayer_->Play(object, {transform, transform->Position()});
}

void VehiclePursuit::ResetWay() {
  StandStill();
  for (WheelVisual* wheel : wheelsDrive_) wheel->SetForce(0);  // that of the last throttle would push it on
  if (isMe_) {
    Camera->SetTargetPosition();
    currentDistance_ = 0;
  }
  fullDistance_ = 0;
  // Both measure from here on, so the jump to a new place is not counted as distance driven.
  lastPosition_ = oldPosition_ = transform->Position();
  TakeScore();
  if (isMe_) OnChangeUnits();
}

void VehiclePursuit::Revive() {
  rigidbody->SetKinematic(true);
  StartGame();
  // Upright again however it lay; its heading goes back to the world's forward direction as well.
  rigidbody->SetRotation(engine::Quaternion::Identity());
  ResetWay();
  ShowField();
}

void VehiclePursuit::SetBrakeBack(float newtonMetres) {
  for (WheelVisual* wheel : wheelsBack_) wheel->SetBrake(newtonMetres);
}

void VehiclePursuit::EachStep() {
  Move();
  // Applied in each step, even before the start and after a crash, as an acceleration that does
  // not depend on the car's mass.
  rigidbody->Push(Vector3::Down() * gravity, engine::PushMode::Acceleration);
}

void VehiclePursuit::Move() {
  ReportSpeed();
  if (centerOfMass) rigidbody->SetCenterOfMass(centerOfMass->LocalPosition());
  // A car that waits is held still in each step, while a wreck keeps its speed and rolls on.
  if (!InputOn && !IsCrashed) rigidbody->SetVelocity({});
  if (!InputOn || IsCrashed) return;
  CheckCrashFrame();
  // Before Turn, which takes its direction from the angle set here.
  Steer();
  OnGroundUpdate();
  // Summed step by step, so a winding way counts in its full length.
  currentDistance_ += lastPosition_.DistanceTo(transform->Position());
  lastPosition_ = transform->Position();
  OnMove(DistancePercent());

  Drive();
  if (horizontalAxis_ != 0) Turn();
  CountDistance();
}

// It always goes ahead. It drags its brakes unless the stick is pushed or pulled.
void VehiclePursuit::Drive() {
  const float metres = rigidbody->Velocity().Length();
  // The player's speed is kept in kilometres an hour, 10 metres a second being 36; a hunter's
  // stays in metres a second.
  speed_->current = isMe_ ? metres * 3.6f : metres;
  const bool isSlow = metres < maxMagnitude;
  // With the default values the player's driving wheels get 10,000 below 12 metres a second and a
  // hunter's 15,000; from 12 on both get 0 and the push ahead ends too.
  const float torqueOfMotor = (isSlow ? motor : motorAtCap) * (isMe_ ? 1 : 1.5f);
  for (WheelVisual* wheel : wheelsDrive_) wheel->SetForce(canMove_ ? torqueOfMotor : 0);
  if (canMove_ && isSlow)
    rigidbody->Push(transform->Forward() * (force * (isMe_ ? 1 : 2)), engine::PushMode::Acceleration);
  // A car that may not move counts as not driven, so it brakes to a stand.
  Brake(canMove_ && std::abs(verticalAxis_) > leastThrottle);
}

void VehiclePursuit::Steer() {
  if (isMe_) {
    angle_ = horizontalAxis_ * steer;
  } else if (target) {
    const Vector3 way = target->Position() - transform->Position();
    // The side is in the sign and the limit is the steering lock: a target 120 degrees to one side
    // gives 45. Without a target the last angle stays.
    angle_ = Maths::Clamp(Maths::SignedAngle(transform->Forward(), way, Vector3::Up()), -steer, steer);
  }
  for (WheelVisual* wheel : wheels_) wheel->SetAngle(angle_, StepSeconds());
}

void VehiclePursuit::Brake(bool isDriven) {
  const float brake = isDriven ? 0 : brakes * brakesShare_;
  if (brakeBack) SetBrakeBack(brake);
  if (brakeForward) SetBrakeForward(brake);
}

void VehiclePursuit::Turn() {
  // The angle gives little more than the side: 45 degrees and 1 degree both turn the car with the
  // full torque, half a degree with half of it.
  rigidbody->AddLocalTorque(Vector3::Up() * (Maths::Clamp(angle_, -1.0f, 1.0f) * torque));
}

void VehiclePursuit::WheelsUpdate(float throttle) {
  if (!InputOn) {
    for (WheelVisual* wheel : wheelsDrive_) wheel->SetBrake(parkingBrake);
    return;
  }
  for (WheelVisual* wheel : wheels_) wheel->SetAngle(angle_, StepSeconds());
  const bool isSlow = rigidbody->Velocity().Length() < maxMagnitude * speedShare_;
  const float full = isSlow ? motor * motorShare_ : motorAtCap;
  const bool isDriven = std::abs(throttle) > leastThrottle;
  for (WheelVisual* wheel : wheelsDrive_) {
    // A throttle of 0.5 gives half the torque, and a negative one drives backwards.
    wheel->SetForce(isDriven ? full * throttle : 0);
    if (!isDriven) wheel->SetBrake(1);
  }
}

void VehiclePursuit::MoveForcesUpdate(float horizontal, bool autoRun) {
  // The brakes are off when the car runs by itself and is not steered, or when the stick is pushed
  // or pulled.
  Brake((Sign(horizontal) == 0 && autoRun) || std::abs(verticalAxis_) > leastThrottle);
  if (horizontal != 0) Turn();
  moveDistance_ += oldPosition_.DistanceTo(transform->Position());
  oldPosition_ = transform->Position();
}

void VehiclePursuit::Stop() {
  for (WheelVisual* wheel : wheelsDrive_) wheel->SetBrake(1);
}

void VehiclePursuit::CheckCollider(engine::Collider* other) {
  VehicleBase::CheckCollider(other);
  // Looked for upwards, since the collider may belong to a part of the crashable thing.
  if (auto* crashable = other->object->GetAbove<CrashableObject>()) crashable->Death();
}

void VehiclePursuit::Crash() {
  VehicleBase::Crash();
  // Move leaves a wreck before it reaches Drive, so the last torque would otherwise stay on the
  // wheels.
  for (WheelVisual* wheel : wheelsDrive_) wheel->SetForce(0);
  PlayEffect(effectExplosion, transform, false);
}

void VehiclePursuit::EndWay(bool result) {
  if (isMe_ && result) Celebrate();
  InputOn = false;
  StopEngine();
  ClearMoney(result);
  // Last, so that listeners find the car already switched off.
  OnEndMove(this, result);
}

void VehiclePursuit::Describe(engine::Type& type) {
  type.Field("motor", &VehiclePursuit::motor);
  type.Field("motorAtCap", &VehiclePursuit::motorAtCap);
  type.Field("maxMagnitude", &VehiclePursuit::maxMagnitude);
  type.Field("force", &VehiclePursuit::force);
  type.Field("brakes", &VehiclePursuit::brakes);
  type.Field("torque", &VehiclePursuit::torque);
  type.Field("steer", &VehiclePursuit::steer);
  type.Field("brakeForward", &VehiclePursuit::brakeForward);
  type.Field("brakeBack", &VehiclePursuit::brakeBack);
  type.Field("forwardDrives", &VehiclePursuit::forwardDrives);
  type.Field("gravity", &VehiclePursuit::gravity);
  type.Field("centerOfMass", &VehiclePursuit::centerOfMass);
  type.Field("effectExplosion", &VehiclePursuit::effectExplosion);
  type.Field("target", &VehiclePursuit::target);
  // The registered name differs from the member's here and in the next line; data that uses these
  // names depends on the string, not on the member.
  type.Field("model", &VehiclePursuit::modelPrefab);
  type.Field("engineSFX", &VehiclePursuit::enginePlayer_);
}
ENGINE_TYPE(VehiclePursuit)

}  // namespace Morvik
