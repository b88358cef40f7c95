/*
 * Runs a road vehicle from set-up through driving to the crash, for the player's car and for
 * others, with isMe_ choosing between them. Init clones the speed settings and StartGame takes the
 * brakes off. Contacts reach Crash through CheckCollider, and a car that has tipped over reaches
 * it through CheckCrashFrame. Crash sets IsCrashed, which turns off near misses and tilt checks
 * until StandStill clears it. The metres driven gather in moveDistance_, which CountDistance
 * copies to the score and RestartScore writes there after raising the best.
 */
#include "projects/traffic/cars/VehicleBase.h"

#include <algorithm>
#include <cmath>
#include <utility>

#include "core/debug/DebugTools.h"
#include "core/helpers/ExtensionMethods.h"
#include "core/messages/Message.h"
#include "core/services/ExtensionsBase.h"
#include "core/services/OptionalServices.h"
#include "data/profile/IProfileCommon.h"
#include "economy/resources/DataResource.h"
#include "economy/rewards/ReferenceRewardUniversal.h"
#include "engine/device/Device.h"
#include "engine/maths/Maths.h"
#include "engine/objects/Type.h"
#include "engine/physics/Body.h"
#include "engine/physics/Collision.h"
#include "engine/physics/Physics.h"
#include "engine/physics/PhysicsMaterial.h"
#include "engine/scene/Client.h"
#include "engine/scene/SceneObject.h"
#include "media/sound/players/SoundEventPlayer.h"
#include "media/sound/players/SoundEventsContainerMono.h"
#include "media/vibration/IVibrationSystem.h"
#include "projects/traffic/cars/CameraSystemTraffic.h"
#include "projects/traffic/cars/WheelVisual.h"
#include "projects/traffic/taxi/level/LevelTraffic.h"
#include "projects/traffic/taxi/vehicle/VehicleTraffic.h"
#include "world/flow/IGameManager.h"

namespace Morvik {

using engine::Maths;
using engine::Vector3;

namespace {

constexpr float kmhPerMetre = 3.6f;
constexpr float brakes = 10'000;  // newton metres

// Rays cast with this mask meet only these two layers, so a collider on another layer never counts
// as ground.
int32_t Ground() { return engine::Layers::Mask({"Default", "Bridge"}); }

// -180 to 180, without its sign.
float Tilt(float degrees) { return std::abs(Maths::DeltaAngle(0, degrees)); }

// Null for an empty id, so the callers test the result before they use it.
DataResource* Resource(ReferenceGetter& getter) {
  return getter.referenceId.empty() ? nullptr : getter.GetData<DataResource>();
}

}  // namespace

// Only the player's clamper holds km/h and needs converting: 90 km/h gives 25.
float VehicleBase::CurrentSpeed() const { return isMe_ ? speed_->current / kmhPerMetre : speed_->current; }

float VehicleBase::DistancePercent() const {
  return fullDistance_ > 0 ? currentDistance_ / fullDistance_ : 0;
}

void VehicleBase::SetBrakeForward(float torque) {
  for (WheelVisual* wheel : wheels_) {
    if (wheel) wheel->SetBrake(torque);
  }
}

void VehicleBase::SetCanMove(bool value) {
  canMove_ = value;
  SetBrakeForward(value ? 0 : brakes);
}

void VehicleBase::Init(bool isMe) {
  isMe_ = isMe;
  crashPause_.Stop();
  // Clones, so that StartGame can change the minimum for this car and leave the settings as they
  // were.
  speed_ = settings->Get(SettingName::Speed)->Clone();
  acceleration_ = settings->Get(SettingName::Accelerate)->Clone();
  reduction_ = settings->Get(SettingName::Reduction)->Clone();
  InputOn = false;
  Constrain();
  speed_->Reset();
  if (isMe) {
    // The player's car needs its Camera set before Init, as it is used here without a test.
    RestartScore();
    Camera->StartZoom();
    Camera->SetTarget(transform);
    Camera->SetTargetPosition();
    currentDistance_ = 0;
  }
  ExtensionMethods::SafeSetGOstate(moneyEffect_, false);
  ExtensionMethods::SafeSetGOstate(fieldObject_, false);
  ClearSkidmarks();
}

void VehicleBase::StartGame() {
  InputOn = true;
  speed_->min = minSpeed;
  SetCanMove(true);
  currentDistance_ = 0;
  object->tag = "Player";
  // A WaitForEnd still pending from the last crash would otherwise call EndWay in the middle of
  // the new run.
  crashPause_.Stop();
  engine::Client::Current().clock.SetScale(1);
  if (!isMe_) return;
  // Removing before adding keeps it to one subscription when the game is started again.
  ExtensionsBase::RemoveSubscriber(StaticType::UI, this);
  ExtensionsBase::AddSubscriber(StaticType::UI, this);
}

void VehicleBase::StandStill() {
  rigidbody->SetVelocity({});
  rigidbody->SetAngularVelocity({});
  // Crash may have made the body kinematic, by KinematicOnCrash, and physics wouldn't move it
  // again without this.
  rigidbody->SetKinematic(false);
  Constrain();
  // PushAway put the crash material on.
  if (mainCollider_) mainCollider_->SetMaterial(normalMaterial);
  // The old flag is read as it is cleared, so the camera is released only if there was a crash.
  if (std::exchange(IsCrashed, false) && isMe_) HoldCamera(false);
  // With the list empty, the same colliders can give a near miss again.
  missed_.clear();
}

void VehicleBase::SetPosition(const Vector3& position) {
  // The ray starts 5 above the position and is 100 long, so it finds ground down to 95 below it.
  // Ground at height 2 puts the car at 2.1; without a hit the position is taken as given.
  const auto ground =
      engine::Physics::CastRay({position + Vector3::Up() * 5, Vector3::Down()}, 100, Ground());
  rigidbody->SetPosition(ground ? ground->point + Vector3::Up() * 0.1f : position);
}

bool VehicleBase::CheckOnGround() {
  onGroundWheels_ = false;
  if (!isMe_) return false;
  onGroundWheels_ = std::ranges::any_of(wheels_, [](const auto& wheel) { return wheel->OnGround(); });
  const engine::Ray down = {transform->Position() + Vector3::Up() * 0.1f, Vector3::Down()};
  // The ray runs from 0.1 above the car's origin to 0.25 below it, so a car with its listed wheels
  // in the air can still count as touching.
  const bool touches = onGroundWheels_ || engine::Physics::CastRay(down, 0.35f, Ground());
  // Not touched in the air, so it keeps the speed of the last step on the ground.
  if (touches) groundSpeed_ = speed_->current / kmhPerMetre;
  return touches;
}

void VehicleBase::OnGroundUpdate() {
  constexpr float longEnough = 0.2f;
  // CheckOnGround runs first, then the old value comes out as the new one is stored; a landing is
  // the step in which the two differ.
  const bool wasOnGround = std::exchange(onGround_, CheckOnGround());
  // timeAir_ still holds the whole flight here, as it goes back to 0 only below: 0.3 seconds in
  // the air play the sound, 0.1 don't.
  if (onGround_ && !wasOnGround && timeAir_ > longEnough) PlaySound("landing");
  timeAir_ = onGround_ ? 0 : timeAir_ + engine::Client::Current().clock.StepLength();
}

// Measured on the body and not taken from speed_; 10 metres a second are reported as 36.
void VehicleBase::ReportSpeed() { OnSpeed(Maths::Round(rigidbody->Velocity().Length() * kmhPerMetre)); }

// It doesn't spin with a wreck.
void VehicleBase::HoldCamera(bool isHeld) {
  if (!Camera) return;
  Camera->SetCanRotate(!isHeld);
  Camera->SetCanMove(!isHeld);
}

bool VehicleBase::CheckCrash() {
  constexpr float mostTilt = 75;
  if (!isMe_ || IsCrashed) return false;
  const Vector3 angles = transform->LocalEulerAngles();
  // An angle of 350 is a tilt of 10, and 280 one of 80, which counts as a crash. The turn about y
  // doesn't matter.
  return Tilt(angles.x) >= mostTilt || Tilt(angles.z) >= mostTilt;
}

void VehicleBase::CheckCrashFrame() {
  // The tilt has to last for four calls in a row: the count goes 1, 2, 3, and at 4 the car
  // crashes. One call without it starts again from 0, so a short bounce does no harm.
  crashFrame_ = CheckCrash() ? crashFrame_ + 1 : 0;
  if (crashFrame_ > 3) Crash();
}

void VehicleBase::CountDistance() {
  // Adds the way since the last call. Whoever moves the car to another place has to move
  // oldPosition_ too, or the jump counts as driven.
  moveDistance_ += oldPosition_.DistanceTo(transform->Position());
  oldPosition_ = transform->Position();
  // Only the score is rounded; moveDistance_ keeps the fractions, so steps of less than half a
  // metre aren't lost.
  if (DataResource* score = isMe_ ? Resource(scores) : nullptr) score->Set(Maths::Round(moveDistance_));
}

// The metres until now may be those of an earlier start of the game, which no crash has compared.
void VehicleBase::RestartScore() {
  DataResource* score = Resource(scores);
  DataResource* best = Resource(bestScores);
  // Has to come before the score is overwritten: a score of 120 over a best of 100 makes the best
  // 120.
  if (score && best && score->Value() > best->Value()) best->Set(score->Value());
  if (score) score->Set(Maths::Round(moveDistance_));
}

void VehicleBase::TakeScore() {
  // Counting goes on from the stored score, which CountDistance would otherwise replace with its
  // own count.
  if (DataResource* score = isMe_ ? Resource(scores) : nullptr) moveDistance_ = score->Value();
}

void VehicleBase::PlaySound(const std::string& id) {
  if (soundContainer) soundContainer->Play(id, {transform, transform->Position()});
}

void VehicleBase::Vibrate(int64_t milliseconds) {
  if (auto* vibration = OptionalServices::VibrationSystem()) vibration->Vibrate(milliseconds);
}

void VehicleBase::WhenTriggerEntered(engine::Collider* other) {
  constexpr float spacing = 1;  // metres
  // A collider counts once until StandStill, and the car must have moved a metre since the last
  // near miss, so several colliders met at one spot give a single reward.
  const bool isKnown = std::find(missed_.begin(), missed_.end(), other) != missed_.end();
  if (!isMe_ || IsCrashed || other->object->tag != "Collider" || isKnown ||
      transform->Position().DistanceTo(lastMissed_) < spacing)
    return;
  if (LevelTraffic) {
    ReferenceRewardUniversal* reward = LevelTraffic->RewardNearMissOnce();
    // Leaves before the collider is recorded, so it can still count later.
    if (!reward) return;  // not in a run
    ExtensionsBase::Reaction(
        StaticType::UI, Message::Annoncement,
        {Maths::Round(reward->GetAmount(Payer(), 1)),
         ExtensionMethods::Translate(ExtensionMethods::RandomElement(nearMissKeys)), transform});
    LevelTraffic->AddNearMissBonus();
  }
  lastMissed_ = transform->Position();
  missed_.emplace_back(other);
  Vibrate(45);
  if (const auto* car = other->object->GetAbove<VehicleTraffic>())
    PlaySound(car->IsTrain ? "horn_train" : "horn_car");
}

void VehicleBase::WhenCollisionBegan(const engine::Collision& collision) {
  CheckCollider(collision.collider);
}

void VehicleBase::CheckCollider(engine::Collider* other) {
  if (other->object->tag == "Garbage") {
    Vibrate(60);
    PlaySound("garbage");
  }
  // Contacts with other tags, garbage among them, don't crash the car.
  if (other->object->tag != "Collider") return;
  // The tag is read from the part that was hit, but the body is looked for at the root above it.
  const engine::SceneObject* root = other->transform->Root()->object;
  if (root == object) return DebugTools::Error(this, DebugSubject::PROG, "Same collider!!!");
  // Has to come before Crash, which sets IsCrashed: only the first hit pushes the other body,
  // while later ones still go on to Crash.
  if (auto* body = root->Get<engine::Body>(); body && !IsCrashed) PushAway(body);
  Crash();
}

void VehicleBase::PushAway(engine::Body* other) {
  if (mainCollider_) mainCollider_->SetMaterial(crashMaterial);
  // A car of 1500 against one of 3000 gets 0.5, which halves force, radius and torque. A lighter
  // body gets no more than 1, and a very heavy one still 0.05.
  const float factor = Maths::Clamp(rigidbody->Mass() / other->Mass(), 0.05f, 1.0f);
  // Freed of its constraints, the other body can tumble.
  other->SetConstraints(engine::BodyConstraints::None);
  other->PushByExplosion(factor * crashForce, transform->Position(), factor * crashRadius, 0,
                         engine::PushMode::Acceleration);
  // Turns the torque's axis about the vertical, so it stays level and the other car rolls over in
  // a random direction.
  const float turn = engine::Client::Current().random.Float(0, 360);
  other->AddTorque(engine::Quaternion::Euler(0, turn, 0) * Vector3::Forward() * (crashTorqueForce * factor),
                   engine::PushMode::Acceleration);
}

void VehicleBase::Crash() {
  SetBrakeForward(brakes);
  // Cleared before RestartScore, which writes it to the score once the best is compared.
  moveDistance_ = 0;
  // A second hit runs all of this again, but without the sound.
  const bool wasCrashed = std::exchange(IsCrashed, true);
  canMove_ = false;
  if (isMe_) {
    HoldCamera(true);
    RestartScore();
    if (!wasCrashed) PlaySound("crash");
    Vibrate(300);
    crashPause_.Stop();
    const auto& device = engine::Client::Current().Of<engine::Device>();
    auto* manager = OptionalServices::GameManager();
    if (device.isEditor || device.platform == engine::Platform::Windows ||
        (manager && manager->CheatBuild())) {
      // Kept in crashPause_, so that a new start or another crash can stop it.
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
Routine VehicleBase::WaitForEnd() {
  co_await engine::RealSeconds(4);
  EndWay(false);
}

void VehicleBase::Describe(engine::Type& type) {
  type.Field("settings", &VehicleBase::settings);
  type.Field("rigidbody", &VehicleBase::rigidbody);
  type.Field("crashMaterial", &VehicleBase::crashMaterial);
  type.Field("normalMaterial", &VehicleBase::normalMaterial);
  type.Field("modelParent", &VehicleBase::modelParent);
  type.Field("scores", &VehicleBase::scores);
  type.Field("bestScores", &VehicleBase::bestScores);
  type.Field("soundContainer", &VehicleBase::soundContainer);
  type.Field("minSpeed", &VehicleBase::minSpeed);
  type.Field("nearMissKeys", &VehicleBase::nearMissKeys);
  type.Field("effectMoney", &VehicleBase::effectMoney);
  type.Field("skidmarksTime", &VehicleBase::skidmarksTime);
  type.Field("reviveTemplate", &VehicleBase::reviveTemplate);
  type.Field("crashForce", &VehicleBase::crashForce);
  type.Field("crashTorqueForce", &VehicleBase::crashTorqueForce);
  type.Field("crashRadius", &VehicleBase::crashRadius);
}
ENGINE_TYPE(VehicleBase)

}  // namespace Morvik
