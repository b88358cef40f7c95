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
#include "engine/graphics/SkinnedRenderer.h"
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

constexpr float kmhPerMetre = 3.6f;
constexpr float brakes = 10'000;  // newton metres

int32_t Ground() { return engine::Layers::Mask({"Default", "Bridge"}); }

float Delta() { return engine::Client::Current().clock.Delta(); }
float StepLength() { return engine::Client::Current().clock.StepLength(); }

// -180 to 180, without its sign.
float Tilt(float degrees) { return std::abs(Maths::DeltaAngle(0, degrees)); }

DataResource* Resource(ReferenceGetter& getter) {
  return getter.referenceId.empty() ? nullptr : getter.GetData<DataResource>();
}

}  // namespace

void VehicleTraffic::Reaction(Message message, const Params& parameters) {
  if (message == Message::ButtonClicked && parameters.Get<std::string>() == "go") autoRun_ = true;
}

float VehicleTraffic::CurrentSpeed() const { return isMe_ ? speed_->current / kmhPerMetre : speed_->current; }

float VehicleTraffic::DistancePercent() const {
  return fullDistance_ > 0 ? currentDistance_ / fullDistance_ : 0;
}

void VehicleTraffic::SetBrake(float torque) {
  for (WheelVisual* wheel : wheels_) {
    if (wheel) wheel->SetBrake(torque);
  }
}

void VehicleTraffic::SetCanMove(bool value) {
  canMove_ = value;
  SetBrake(value ? 0 : brakes);
}

void VehicleTraffic::Constrain() {
  const BodyConstraints train = IsTrain ? BodyConstraints::FreezeY : BodyConstraints::None;
  rigidbody->SetConstraints(isMe_ ? BodyConstraints::None : BodyConstraints::FreezeRotation | train);
}

void VehicleTraffic::Init(bool isMe) {
  isMe_ = isMe;
  isEnded_ = true;
  speed_ = settings->Get(SettingName::Speed)->Clone();
  acceleration_ = settings->Get(SettingName::Accelerate)->Clone();
  reduction_ = settings->Get(SettingName::Reduction)->Clone();
  InputOn = !isMe;
  settingsFromWayPoint_ = false;
  Constrain();
  if (isMe) {
    speed_->Reset();
    if (DataResource* score = Resource(scores)) score->Set(Maths::Round(moveDistance_));
    Camera->StartZoom();
    Camera->SetTarget(transform);
    Camera->SetTargetPosition();
    currentDistance_ = 0;
  } else {
    speed_->min = speed_->current = speed_->max;
  }
  if (moneyEffect_) ExtensionMethods::SafeSetGOstate(moneyEffect_, false);
  ExtensionMethods::SafeSetGOstate(fieldObject_, false);
  ClearSkidmarks();
}

void VehicleTraffic::StartGame() {
  isEnded_ = false;
  InputOn = true;
  speed_->min = minSpeed;
  SetCanMove(true);
  currentDistance_ = 0;
  object->tag = "Player";
  crashPause_.Stop();
  engine::Client::Current().clock.SetScale(1);
  if (!isMe_) return;
  ExtensionsBase::RemoveSubscriber(StaticType::UI, this);
  ExtensionsBase::AddSubscriber(StaticType::UI, this);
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
  nextWaypointIndex_ = 0;
  const auto& points = way->Waypoints();
  for (size_t i = 0; i < points.size(); i++) {
    if (points[i] == waypoint) nextWaypointIndex_ = static_cast<int32_t>(i);
  }
}

void VehicleTraffic::ResetWay() {
  rigidbody->SetVelocity({});
  rigidbody->SetKinematic(false);
  rigidbody->drag = 4;
  rigidbody->angularDrag = 10;
  Constrain();
  if (mainCollider_) mainCollider_->SetMaterial(normalMaterial);
  if (nextWaypoint_) SetPosition(nextWaypoint_->transform->Position());
  if (isMe_) {
    Camera->SetTargetPosition();
    currentDistance_ = 0;
  }

  fullDistance_ = 0;
  const Waypoint* last = nullptr;
  for (const Waypoint* point : way_->Waypoints()) {
    if (!point) continue;
    if (last) fullDistance_ += last->transform->Position().DistanceTo(point->transform->Position());
    last = point;
  }
  const auto& points = way_->Waypoints();
  lastPosition_ = points.empty() ? transform->Position() : points.front()->transform->Position();
  oldPosition_ = transform->Position();

  FollowChoice();
  if (DataResource* score = isMe_ ? Resource(scores) : nullptr) moveDistance_ = score->Value();
  if (passenger_) engine::Scenes::Destroy(passenger_);
  passenger_ = nullptr;
  pickUp_.Stop();
  pickUp_ = {};
  IsCrashed = false;
  missed_.clear();
  settingsFromWayPoint_ = false;
}

void VehicleTraffic::SetPosition(const Vector3& position) {
  const auto ground =
      engine::Physics::CastRay({position + Vector3::Up() * 5, Vector3::Down()}, 100, Ground());
  rigidbody->SetPosition(ground ? ground->point + Vector3::Up() * 0.1f : position);
}

void VehicleTraffic::Revive() {
  rigidbody->SetKinematic(true);
  StartGame();
  SetWaypoint(way_, way_->GetNear(transform->Position()));
  const auto& points = way_->Waypoints();
  const size_t index = static_cast<size_t>(nextWaypointIndex_);
  if (nextWaypoint_) {
    const engine::Transform* point = nextWaypoint_->transform;
    rigidbody->SetRotation(
        index + 2 < points.size()
            ? Quaternion::LookRotation(points[index + 1]->transform->Position() - point->Position())
            : point->Rotation());
  }
  ResetWay();
  rigidbody->SetKinematic(false);
  if (!fieldObject_ && reviveTemplate) fieldObject_ = engine::Instantiate(reviveTemplate);
  if (!fieldObject_) return;
  fieldObject_->transform->SetPosition(transform->Position());
  fieldObject_->transform->SetRotation(transform->Rotation());
  fieldObject_->SetActive(true);
}

void VehicleTraffic::EachFrame() {
  Accelerate();
  EngineSFX();
  CheckCrashFrame();
}

void VehicleTraffic::Accelerate() {
  if (!isMe_ || !canMove_) return;
  const auto& input = engine::Client::Current().Of<engine::Input>();
  const bool isHeld = !input.Touches().empty() || autoRun_ || input.IsHeld(engine::Key::Space);
  if (isHeld && InputOn) {
    speed_->current = std::min(speed_->current + acceleration_->current * Delta() * 3.9f,
                               std::max(speed_->current, speed_->max));
    oldInput_ = true;
    return;
  }
  if (onGround_ && speed_->min < speed_->current)
    speed_->current = std::max(speed_->current - reduction_->current * Delta() * 3.6f, speed_->min);
  if (!isHeld && std::exchange(oldInput_, false)) DrawSkidmarks();
}

bool VehicleTraffic::CheckCrash() {
  constexpr float mostTilt = 75;
  if (!isMe_ || IsCrashed) return false;
  const Vector3 angles = transform->LocalEulerAngles();
  return Tilt(angles.x) >= mostTilt || Tilt(angles.z) >= mostTilt;
}

void VehicleTraffic::CheckCrashFrame() {
  crashFrame_ = CheckCrash() ? crashFrame_ + 1 : 0;
  if (crashFrame_ > 3) Crash();
}

void VehicleTraffic::Move() {
  if (!way_ || !nextWaypoint_) return;
  OnSpeed(Maths::Round(rigidbody->Velocity().Length() * kmhPerMetre));
  if (isMe_ && !InputOn && !IsCrashed) rigidbody->SetVelocity({});
  if ((isMe_ && !InputOn) || IsCrashed) return;

  const Vector3 direction = (nextWaypoint_->transform->Position() - transform->Position()).Scaled({1, 0, 1});
  angle_ = Maths::SignedAngle(transform->Forward(), direction, transform->Up());
  if (isMe_) {
    for (WheelVisual* wheel : wheels_) wheel->SetAngle(angle_, StepLength());
  }
  Land();
  if (CanRotate && (rigidbody->Velocity().Length() > 1 || !onGround_)) Turn(direction);

  currentDistance_ += lastPosition_.DistanceTo(transform->Position());
  lastPosition_ = transform->Position();
  OnMove(DistancePercent());
  if (direction.Length() < (isMe_ ? nextWaypoint_->Radius() : pointDistance)) ReachPoint();
  if (canMove_) Drive();
  Count();
}

bool VehicleTraffic::CheckOnGround() {
  onGroundWheels_ = false;
  if (!isMe_) return false;
  onGroundWheels_ = std::ranges::any_of(wheels_, [](const auto& wheel) { return wheel->OnGround(); });
  const engine::Ray down = {transform->Position() + Vector3::Up() * 0.1f, Vector3::Down()};
  const bool touches = onGroundWheels_ || engine::Physics::CastRay(down, 0.35f, Ground());
  if (touches) groundSpeed_ = speed_->current / kmhPerMetre;
  return touches;
}

void VehicleTraffic::Land() {
  constexpr float fall = 10, longEnough = 0.2f;
  const bool wasOnGround = std::exchange(onGround_, CheckOnGround());
  if (onGround_ && !wasOnGround && timeAir_ > longEnough) PlaySound("landing");
  timeAir_ = onGround_ ? 0 : timeAir_ + StepLength();
  gravity_ = onGround_ ? 0 : gravity_ - fall * StepLength();
}

void VehicleTraffic::Turn(const Vector3& direction) {
  if (isMe_) return LeanAndSteer();
  if (direction == Vector3::Zero()) return;
  rigidbody->SetRotation(
      Maths::Slerp(transform->Rotation(), Quaternion::LookRotation(direction), StepLength() * rotationSpeed));
}

// The taxi leans with the slope below it. In the air its nose goes down.
void VehicleTraffic::LeanAndSteer() {
  const engine::Ray down = {transform->Position() + Vector3::Up() * 2, Vector3::Down()};
  const auto ground = engine::Physics::CastRay(down, 10, Ground());
  const Vector3 ahead = transform->Forward().Scaled({1, 0, 1});
  const float pitch = ground ? 90 - Maths::Angle(ground->normal, ahead) + (onGround_ ? 0 : 15) : 10;
  const Vector3 angles = transform->EulerAngles();
  const Quaternion leaning =
      Maths::Lerp(transform->Rotation(), Quaternion::Euler(pitch, angles.y, angles.z), StepLength() * 3);
  const float yaw = angle_ * StepLength() * rotationSpeed * (onGround_ ? 1 : 0.1f);
  rigidbody->SetRotation(leaning * Quaternion::AngleAxis(yaw, Vector3::Up()));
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
  if (waypoint->CheckOnChange() == settingsFromWayPoint_) return;
  settingsFromWayPoint_ = !settingsFromWayPoint_;
  Morvik::Settings* stats = settingsFromWayPoint_ ? waypoint->Settings()
                            : dataUnit_           ? dataUnit_->Settings()
                                                  : nullptr;
  if (!stats) return;
  speed_->max = stats->Get(SettingName::Speed)->current;
  speed_->current = std::min(speed_->current, speed_->max);
  acceleration_->max = stats->Get(SettingName::Accelerate)->current;
  reduction_->max = stats->Get(SettingName::Reduction)->current;
}

void VehicleTraffic::Drive() {
  const Vector3 forward = transform->Forward();
  if (!isMe_) return rigidbody->SetVelocity(forward * speed_->current);
  const float speed = onGround_ ? CurrentSpeed() : groundSpeed_;
  rigidbody->SetVelocity(forward * speed + Vector3::Up() * gravity_);
}

void VehicleTraffic::Count() {
  moveDistance_ += oldPosition_.DistanceTo(transform->Position());
  oldPosition_ = transform->Position();
  if (DataResource* score = isMe_ ? Resource(scores) : nullptr) score->Set(Maths::Round(moveDistance_));
}

void VehicleTraffic::SetPassenger() {
  if (!passenger_ && !pickUp_) Start(PickUp(), &pickUp_);
}

Routine VehicleTraffic::PickUp() {
  const Ref<engine::SceneObject> waiting = LevelTraffic ? LevelTraffic->Passenger() : nullptr;
  if (!waiting) {
    pickUp_ = {};
    co_return;
  }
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
  passenger_ = waiting;
  waiting->SetActive(false);
  PlaySound("passenger");
  SetPassenger(true);
  if (auto* figure = waiting->GetBelow<engine::SkinnedRenderer>(true); figure && seat_) {
    seat_->mesh = figure->mesh;
    seat_->SetSharedMaterials(figure->SharedMaterials());
  }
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

void VehicleTraffic::PlaySound(const std::string& id) {
  if (soundContainer) soundContainer->Play(id, {transform, transform->Position()});
}

void VehicleTraffic::Vibrate(int64_t milliseconds) {
  if (auto* vibration = OptionalServices::VibrationSystem()) vibration->Vibrate(milliseconds);
}

void VehicleTraffic::WhenTriggerEntered(engine::Collider* other) {
  constexpr float spacing = 1;  // metres
  const bool isKnown = std::find(missed_.begin(), missed_.end(), other) != missed_.end();
  if (!isMe_ || IsCrashed || other->object->tag != "Collider" || isKnown ||
      transform->Position().DistanceTo(lastMissed_) < spacing || !LevelTraffic)
    return;
  ReferenceRewardUniversal* reward = LevelTraffic->RewardNearMissOnce();
  if (!reward) return;  // not in a run
  lastMissed_ = transform->Position();
  missed_.emplace_back(other);
  ExtensionsBase::Reaction(
      StaticType::UI, Message::Annoncement,
      {Maths::Round(reward->GetAmount(Payer(), 1)),
       ExtensionMethods::Translate(ExtensionMethods::RandomElement(nearMissKeys)), transform});
  LevelTraffic->AddNearMissBonus();
  Vibrate(45);
  if (const auto* car = other->object->GetAbove<VehicleTraffic>())
    PlaySound(car->IsTrain ? "horn_train" : "horn_car");
}

void VehicleTraffic::WhenCollisionBegan(const engine::Collision& collision) {
  CheckCollider(collision.collider);
}

void VehicleTraffic::CheckCollider(engine::Collider* other) {
  if (other->object->tag == "Garbage") {
    Vibrate(60);
    PlaySound("garbage");
  }
  if (other->object->tag != "Collider") return;
  const engine::SceneObject* root = other->transform->Root()->object;
  if (root == object) return DebugTools::Error(this, DebugSubject::PROG, "Same collider!!!");
  if (auto* body = root->Get<engine::Body>(); body && !IsCrashed) PushAway(body);
  Crash();
}

void VehicleTraffic::PushAway(engine::Body* other) {
  other->drag = 0.6f;
  other->angularDrag = 0.5f;
  if (mainCollider_) mainCollider_->SetMaterial(crashMaterial);
  const float factor = Maths::Clamp(rigidbody->Mass() / other->Mass(), 0.05f, 1.0f);
  other->SetConstraints(BodyConstraints::None);
  other->PushByExplosion(factor * crashForce, transform->Position(), factor * crashRadius, 0,
                         engine::PushMode::Acceleration);
  const float turn = engine::Client::Current().random.Float(0, 360);
  other->AddTorque(Quaternion::Euler(0, turn, 0) * Vector3::Forward() * (crashTorqueForce * factor),
                   engine::PushMode::Acceleration);
}

void VehicleTraffic::Crash() {
  SetBrake(brakes);
  moveDistance_ = 0;
  const bool wasCrashed = std::exchange(IsCrashed, true);
  canMove_ = false;
  if (isMe_) {
    DataResource* score = Resource(scores);
    DataResource* best = Resource(bestScores);
    if (score && best && score->Value() > best->Value()) best->Set(score->Value());
    if (score) score->Set(0);
    if (!wasCrashed) PlaySound("crash");
    Vibrate(300);
    crashPause_.Stop();
    const auto& device = engine::Client::Current().Of<engine::Device>();
    const IGameManager* manager = OptionalServices::GameManager();
    const bool isTried = device.isEditor || device.platform == engine::Platform::Windows ||
                         (manager && const_cast<IGameManager*>(manager)->CheatBuild());
    if (isTried) {
      Start(WaitForEnd(), &crashPause_);
    } else {
      EndWay(false);
    }
  } else {
    object->SetLayer(engine::Layers::Find("ParallelWorld"), true);
    EndWay(false);
  }
  rigidbody->SetKinematic(KinematicOnCrash);
  speed_->Reset();
  if (soundPlayer_) soundPlayer_->Stop();
}

// So that a developer can look at the crash.
Routine VehicleTraffic::WaitForEnd() {
  co_await engine::RealSeconds(4);
  EndWay(false);
}

void VehicleTraffic::EndWay(bool result) {
  // A taxi that only stands there, or has ended its run, can be hit too.
  if (isMe_ && std::exchange(isEnded_, true)) return;
  pickUp_.Stop();
  pickUp_ = {};
  if (isMe_ && result) {
    Camera->SetZoom(true);
    PlayMoneyEffect(transform, true);
    DrawSkidmarks();
    Vibrate(300);
  }
  InputOn = false;
  ClearMoney(result);
  OnEndMove(this, result);
}

void VehicleTraffic::Describe(engine::Type& type) {
  type.Field("settings", &VehicleTraffic::settings);
  type.Field("rigidbody", &VehicleTraffic::rigidbody);
  type.Field("crashMaterial", &VehicleTraffic::crashMaterial);
  type.Field("normalMaterial", &VehicleTraffic::normalMaterial);
  type.Field("modelParent", &VehicleTraffic::modelParent);
  type.Field("scores", &VehicleTraffic::scores);
  type.Field("bestScores", &VehicleTraffic::bestScores);
  type.Field("rotationSpeed", &VehicleTraffic::rotationSpeed);
  type.Field("pointDistance", &VehicleTraffic::pointDistance);
  type.Field("soundContainer", &VehicleTraffic::soundContainer);
  type.Field("minSpeed", &VehicleTraffic::minSpeed);
  type.Field("nearMissKeys", &VehicleTraffic::nearMissKeys);
  type.Field("effectPassenger", &VehicleTraffic::effectPassenger);
  type.Field("effectMoney", &VehicleTraffic::effectMoney);
  type.Field("skidmarksTime", &VehicleTraffic::skidmarksTime);
  type.Field("reviveTemplate", &VehicleTraffic::reviveTemplate);
  type.Field("crashForce", &VehicleTraffic::crashForce);
  type.Field("crashTorqueForce", &VehicleTraffic::crashTorqueForce);
  type.Field("crashRadius", &VehicleTraffic::crashRadius);
}
ENGINE_TYPE(VehicleTraffic)

}  // namespace Morvik
