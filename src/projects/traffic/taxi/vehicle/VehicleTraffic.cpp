/*
 * Moves a vehicle along the points of a way, the taxi by the player's hold and traffic by itself.
 * SetWay must come first, as ResetWay and Revive read way_. Each frame Accelerate changes the
 * taxi's speed_, and each physics step Move turns the car towards nextWaypoint_, adds up the
 * distance and sets the velocity. ReachPoint steps on to the next point, starts PickUp when the
 * taxi is at a stop and calls EndWay after the last one. InputOn and canMove_ hold the taxi back,
 * and isEnded_ keeps a finished run from ending twice.
 */
#include "projects/traffic/taxi/vehicle/VehicleTraffic.h"

#include <algorithm>
#include <cmath>

#include "core/debug/DebugTools.h"
#include "core/helpers/ExtensionMethods.h"
#include "core/messages/Message.h"
#include "core/services/ExtensionsBase.h"
#include "core/services/OptionalServices.h"
#include "data/profile/IProfileCommon.h"
#include "economy/resources/DataResource.h"
#include "economy/rewards/ReferenceRewardUniversal.h"
#include "engine/animation/Animator.h"
#include "engine/device/Device.h"
#include "engine/device/Input.h"
#include "engine/graphics/renderers/SkinnedRenderer.h"
#include "engine/maths/Maths.h"
#include "engine/objects/Type.h"
#include "engine/physics/Body.h"
#include "engine/physics/Collision.h"
#include "engine/physics/Physics.h"
#include "engine/physics/PhysicsMaterial.h"
#include "engine/scene/Client.h"
#include "engine/scene/Instantiate.h"
#include "engine/scene/SceneObject.h"
#include "engine/scene/Scenes.h"
#include "media/effects/IEffects.h"
#include "media/sound/players/SoundEventPlayer.h"
#include "media/sound/players/SoundEventsContainerMono.h"
#include "media/vibration/IVibrationSystem.h"
#include "projects/traffic/cars/CameraSystemTraffic.h"
#include "projects/traffic/cars/WheelVisual.h"
#include "projects/traffic/data/cars/DataUnitTraffic.h"
#include "projects/traffic/taxi/level/LevelTraffic.h"
#include "units/navigation/Way.h"
#include "units/navigation/Waypoint.h"
#include "world/flow/IGameManager.h"

namespace Morvik {

using engine::BodyConstraints;
using engine::Maths;
using engine::Quaternion;
using engine::Vector3;

namespace {

int32_t Ground() { return engine::Layers::Mask({"Default", "Bridge"}); }

float Delta() { return engine::Client::Current().clock.Delta(); }
float StepLength() { return engine::Client::Current().clock.StepLength(); }

}  // namespace

void VehicleTraffic::Reaction(Message message, const Params& parameters) {
  if (message == Message::ButtonClicked && parameters.Get<std::string>() == "go") autoRun_ = true;
}

void VehicleTraffic::Constrain() {
  const BodyConstraints train = IsTrain ? BodyConstraints::FreezeY : BodyConstraints::None;
  // Traffic must not tip over, and a train keeps its height as well. The taxi stays free because
  // LeanAndSteer pitches it.
  rigidbody->SetConstraints(isMe_ ? BodyConstraints::None : BodyConstraints::FreezeRotation | train);
}

void VehicleTraffic::Init(bool isMe) {
  VehicleBase::Init(isMe);
  // Until StartGame the taxi can neither crash nor end its way.
  isEnded_ = true;
  revival_ = {};
  settingsFromWayPoint_ = false;
  InputOn = !isMe;
  // With all three equal, traffic runs at its top pace from the start.
  if (!isMe) speed_->min = speed_->current = speed_->max;
}

void VehicleTraffic::StartGame() {
  isEnded_ = false;
  VehicleBase::StartGame();
}

void VehicleTraffic::SetWay(Way* way, Waypoint* waypoint) {
  way_ = way;
  const auto& points = way->Waypoints();
  SetWaypoint(way, waypoint || points.empty() ? waypoint : points.front().Get());
  if (waypoint && Camera) Camera->SetZoom(false);
  ResetWay();
}

void VehicleTraffic::SetWaypoint(Way* way, Waypoint* waypoint) {
  nextWaypoint_ = waypoint;
  // A point that isn't on the way leaves the index at 0.
  nextWaypointIndex_ = 0;
  const auto& points = way->Waypoints();
  for (size_t i = 0; i < points.size(); i++) {
    if (points[i] == waypoint) nextWaypointIndex_ = static_cast<int32_t>(i);
  }
}

void VehicleTraffic::ResetWay() {
  StandStill();
  rigidbody->drag = 4;
  rigidbody->angularDrag = 10;
  if (nextWaypoint_) SetPosition(nextWaypoint_->transform->Position());
  if (isMe_) {
    Camera->SetTargetPosition();
    currentDistance_ = 0;
  }

  fullDistance_ = 0;
  const Waypoint* last = nullptr;
  for (const Waypoint* point : way_->Waypoints()) {
    if (!point) continue;
    // The length is a sum of straight lines between neighbours: points at 0, 30 and 70 metres
    // along a line give 70. Empty entries are skipped.
    if (last) fullDistance_ += last->transform->Position().DistanceTo(point->transform->Position());
    last = point;
  }
  const auto& points = way_->Waypoints();
  // The distance counts from the first point: a taxi put down further on gains the straight line
  // from there with its first Move.
  lastPosition_ = points.empty() ? transform->Position() : points.front()->transform->Position();
  oldPosition_ = transform->Position();

  FollowChoice();
  TakeScore();
  if (passenger_) engine::Scenes::Destroy(passenger_);
  passenger_ = nullptr;
  pickUp_.Stop();
  pickUp_ = {};
}

void VehicleTraffic::Revive() {
  // Physics is kept off the body while it is placed and turned by hand.
  rigidbody->SetKinematic(true);
  StartGame();
  SetWaypoint(way_, way_->GetNear(transform->Position()));
  const auto& points = way_->Waypoints();
  const size_t index = static_cast<size_t>(nextWaypointIndex_);
  if (nextWaypoint_) {
    const engine::Transform* point = nextWaypoint_->transform;
    // It looks towards the following point, except at the last two, which give their own rotation.
    // Of five points, index 2 looks at 3, and index 3 uses its own.
    rigidbody->SetRotation(
        index + 2 < points.size()
            ? Quaternion::LookRotation(points[index + 1]->transform->Position() - point->Position())
            : point->Rotation());
  }
  ResetWay();
  rigidbody->SetKinematic(false);
  // Taken only now, since ResetWay has just moved the taxi onto the point.
  revival_ = transform->Position();
  ShowField();
}

bool VehicleTraffic::IsAtRevival() const {
  constexpr float left = 3;  // metres
  return revival_ && transform->Position().DistanceTo(*revival_) < left;
}

void VehicleTraffic::EachFrame() {
  // Input is read once a frame with Delta(), while EachStep moves the body with StepLength(). Each
  // must keep to its own clock, or the pace would depend on the frame rate.
  Accelerate();
  EngineSFX();
  CheckCrashFrame();
}

void VehicleTraffic::EachStep() {
  Move();
  ReportSpeed();  // before the drag takes its share: the top speed reads as in the garage
}

void VehicleTraffic::Accelerate() {
  if (!isMe_ || !canMove_) return;
  const auto& input = engine::Client::Current().Of<engine::Input>();
  const bool isHeld = !input.Touches().empty() || autoRun_ || input.IsHeld(engine::Key::Space);
  if (isHeld && InputOn) {
    // At acceleration 5 and a frame of 0.02 seconds the speed grows by 0.39. The inner max keeps a
    // taxi that is already above its top speed from being cut down.
    speed_->current = std::min(speed_->current + acceleration_->current * Delta() * 3.9f,
                               std::max(speed_->current, speed_->max));
    oldInput_ = true;
    return;
  }
  // In the air nothing slows it. On the ground a reduction of 5 takes 0.36 in 0.02 seconds, but
  // not below min.
  if (onGround_ && speed_->min < speed_->current)
    speed_->current = std::max(speed_->current - reduction_->current * Delta() * 3.6f, speed_->min);
  // oldInput_ is cleared by the first free frame, so one release leaves one set of marks.
  if (!isHeld && std::exchange(oldInput_, false)) DrawSkidmarks();
}

void VehicleTraffic::Move() {
  if (!way_ || !nextWaypoint_) return;
  // A wreck is left to physics, but a taxi without input is held still, or it would roll on.
  if (isMe_ && !InputOn && !IsCrashed) rigidbody->SetVelocity({});
  if ((isMe_ && !InputOn) || IsCrashed) return;

  // Height is dropped, so a point far above or below is reached by its place on the map alone.
  const Vector3 direction = (nextWaypoint_->transform->Position() - transform->Position()).Scaled({1, 0, 1});
  angle_ = Maths::SignedAngle(transform->Forward(), direction, transform->Up());
  if (isMe_) {
    for (WheelVisual* wheel : wheels_) wheel->SetAngle(angle_, StepLength());
  }
  constexpr float fall = 10;
  OnGroundUpdate();
  // The fall gains 10 metres a second each second: after 0.5 seconds in the air it is -5, and
  // landing sets it back to 0.
  gravity_ = onGround_ ? 0 : gravity_ - fall * StepLength();
  if (CanRotate && (rigidbody->Velocity().Length() > 1 || !onGround_)) Turn(direction);

  currentDistance_ += lastPosition_.DistanceTo(transform->Position());
  lastPosition_ = transform->Position();
  OnMove(DistancePercent());
  if (direction.Length() < (isMe_ ? nextWaypoint_->Radius() : pointDistance)) ReachPoint();
  if (canMove_) Drive();
  CountDistance();
}

void VehicleTraffic::Turn(const Vector3& direction) {
  if (isMe_) return LeanAndSteer();
  if (direction == Vector3::Zero()) return;
  rigidbody->TurnTo(
      Maths::Slerp(transform->Rotation(), Quaternion::LookRotation(direction), StepLength() * rotationSpeed));
}

// The taxi leans with the slope below it. In the air its nose goes down.
void VehicleTraffic::LeanAndSteer() {
  const engine::Ray down = {transform->Position() + Vector3::Up() * 2, Vector3::Down()};
  const auto ground = engine::Physics::CastRay(down, 10, Ground());
  const Vector3 ahead = transform->Forward().Scaled({1, 0, 1});
  // On flat road the angle is 90 and the pitch 0; 10 degrees uphill the angle is 100, and -10
  // lifts the nose. In the air above ground 15 is added, and with nothing below in reach the pitch
  // is a plain 10.
  const float pitch = ground ? 90 - Maths::Angle(ground->normal, ahead) + (onGround_ ? 0 : 15) : 10;
  const Vector3 angles = transform->EulerAngles();
  const Quaternion leaning =
      Maths::Lerp(transform->Rotation(), Quaternion::Euler(pitch, angles.y, angles.z), StepLength() * 3);
  // A point 30 degrees to the side, steps of 0.02 seconds and a rotationSpeed of 8 give 4.8
  // degrees a step, or 0.48 in the air. The yaw shrinks as the taxi comes round.
  const float yaw = angle_ * StepLength() * rotationSpeed * (onGround_ ? 1 : 0.1f);
  rigidbody->TurnTo(leaning * Quaternion::AngleAxis(yaw, Vector3::Up()));
}

void VehicleTraffic::ReachPoint() {
  if (isMe_ && nextWaypoint_->Type() == WaypointType::Stop) {
    SetPassenger();
    speed_->current = 0;
  }
  const Ref<Waypoint> reached = nextWaypoint_;
  const auto& points = way_->Waypoints();
  nextWaypointIndex_++;
  if (nextWaypointIndex_ >= std::ssize(points)) {
    reached->Select();
    return EndWay(true);
  }
  nextWaypoint_ = points[static_cast<size_t>(nextWaypointIndex_)];
  reached->Select();
  if (isMe_) TakeStatsOf(reached);
}

// Some points name a car whose pace holds from there on, until one that names none.
void VehicleTraffic::TakeStatsOf(Waypoint* waypoint) {
  // It acts only when the kind of point changes, so a second naming point in a row leaves the
  // first one's pace.
  if (waypoint->CheckOnChange() == settingsFromWayPoint_) return;
  settingsFromWayPoint_ = !settingsFromWayPoint_;
  Morvik::Settings* stats = settingsFromWayPoint_ ? waypoint->Settings()
                            : dataUnit_           ? dataUnit_->Settings()
                                                  : nullptr;
  if (!stats) return;
  speed_->max = stats->Get(SettingName::Speed)->current;
  // A slower limit holds at once; a faster one must be driven up to.
  speed_->current = std::min(speed_->current, speed_->max);
  acceleration_->max = stats->Get(SettingName::Accelerate)->current;
  reduction_->max = stats->Get(SettingName::Reduction)->current;
}

void VehicleTraffic::Drive() {
  const Vector3 forward = transform->Forward();
  if (!isMe_) return rigidbody->SetVelocity(forward * speed_->current);
  const float speed = onGround_ ? CurrentSpeed() : groundSpeed_;
  // The velocity is replaced in each step, so the fall has to be added by hand.
  rigidbody->SetVelocity(forward * speed + Vector3::Up() * gravity_);
}

void VehicleTraffic::SetPassenger() {
  // There is one guest and one pick-up at a time; ResetWay empties both.
  if (!passenger_ && !pickUp_) Start(PickUp(), &pickUp_);
}

Routine VehicleTraffic::PickUp() {
  const Ref<engine::SceneObject> waiting = LevelTraffic ? LevelTraffic->Passenger() : nullptr;
  if (!waiting) {
    pickUp_ = {};
    co_return;
  }
  // Without this, Accelerate and Drive would carry the taxi on while the guest walks.
  SetCanMove(false);
  if (auto* animator = waiting->GetBelow<engine::Animator>()) animator->SetBool("move", true);
  DrawSkidmarks();
  while (waiting && waiting->transform->Position().DistanceTo(transform->Position()) > 1) {
    engine::Transform* figure = waiting->transform;
    const Vector3 way = transform->Position() - figure->Position();
    figure->SetPosition(Maths::Slerp(figure->Position(), transform->Position(), Delta()));
    figure->SetRotation(Maths::Lerp(figure->Rotation(), Quaternion::LookRotation(way), Delta()));
    co_await engine::NextFrame();
  }
  pickUp_ = {};
  if (!waiting) co_return;
  // This is the figure that waited, now hidden and kept for ResetWay to destroy. The seat shows a
  // figure of its own, dressed in its looks.
  passenger_ = waiting;
  waiting->SetActive(false);
  PlaySound("passenger");
  SetPassenger(true);
  DressGuest(waiting->GetBelow<engine::SkinnedRenderer>(true));
  Camera->SetTarget(transform);
  Camera->SetZoom(false);
  speed_->Reset();
  SetCanMove(true);
  Vibrate(75);
  engine::Transform* effect =
      effectPassenger < 0 ? nullptr
                          : Effects()->Play(effectPassenger, transform->Position(), transform->Rotation());
  if (!effect) co_return;
  effect->SetParent(transform);
  effect->SetLocalRotation(Quaternion::Identity());
}

void VehicleTraffic::PushAway(engine::Body* other) {
  // Far less than the 4 and 10 that ResetWay gives, so a pushed car slides and spins on for
  // longer.
  other->drag = 0.6f;
  other->angularDrag = 0.5f;
  VehicleBase::PushAway(other);
}

// A taxi that only stands there, or has arrived, is no wreck when it is hit.
void VehicleTraffic::Crash() {
  if (isMe_ && isEnded_ && !IsCrashed) return;
  VehicleBase::Crash();
}

// For the taxi the first call counts and later ones return until StartGame; traffic reports at
// every call.
void VehicleTraffic::EndWay(bool result) {
  // A taxi that only stands there, or has ended its run, can be hit too.
  if (isMe_ && std::exchange(isEnded_, true)) return;
  pickUp_.Stop();
  pickUp_ = {};
  if (isMe_ && result) {
    Celebrate();      // with a squeal of the brakes if it is still fast
    speed_->Reset();  // so that the engine idles from now on
  }
  InputOn = false;
  ClearMoney(result);
  OnEndMove(this, result);
}

void VehicleTraffic::Describe(engine::Type& type) {
  type.Field("rotationSpeed", &VehicleTraffic::rotationSpeed);
  type.Field("pointDistance", &VehicleTraffic::pointDistance);
  type.Field("effectPassenger", &VehicleTraffic::effectPassenger);
}
ENGINE_TYPE(VehicleTraffic)

}  // namespace Morvik
