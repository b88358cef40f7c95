/*
 * Drives the launch car through one attempt: the ride, the aiming and the throw of its driver.
 * SetPosition seats a driver, StartGame clears the flags of the last attempt, and Move does the
 * driving until the button is let go. Holding the button runs Launch, which starts Aim and waits
 * for shoot_; Reaction sets that flag and stores the car's velocity. Trigger zones slow the time
 * on the ramp or set fail_, which turns driving into braking. Several routines write the one time
 * scale, so whoever takes it over stops timeScale_ first.
 */
#include "projects/traffic/launch/vehicle/VehicleVelkarro.h"

#include <algorithm>
#include <cmath>

#include "combat/crashing/CrashableObject.h"
#include "core/debug/DebugTools.h"
#include "core/helpers/ExtensionMethods.h"
#include "core/messages/Message.h"
#include "core/services/ExtensionsBase.h"
#include "core/services/OptionalServices.h"
#include "economy/tutorials/RunningTutorial.h"
#include "engine/content/Layers.h"
#include "engine/maths/Maths.h"
#include "engine/objects/Type.h"
#include "engine/physics/Body.h"
#include "engine/physics/Collider.h"
#include "engine/physics/Collision.h"
#include "engine/scene/Client.h"
#include "engine/scene/SceneObject.h"
#include "media/sound/nodes/SoundNodeBase.h"
#include "media/sound/players/SoundEventsContainerMono.h"
#include "projects/traffic/cars/VehicleTransmission.h"
#include "projects/traffic/launch/RealTicks.h"
#include "projects/traffic/launch/cameras/CameraSystemVelkarro.h"
#include "projects/traffic/launch/driver/RagdollController.h"
#include "projects/traffic/launch/run/GameControllerVelkarro.h"
#include "projects/traffic/launch/stages/StageLogic.h"
#include "ui/pages/IUI.h"
#include "ui/pages/Page.h"
#include "world/input/Axis.h"
#include "world/input/ButtonKey.h"
#include "world/input/ButtonMode.h"
#include "world/rules/GamePhase.h"

namespace Morvik {

using engine::Maths;
using engine::Vector3;

namespace {

constexpr float kmhPerMetrePerSecond = 3.6f;

engine::Clock& Time() { return engine::Client::Current().clock; }

void Tell(Message message, const Params& parameters = {}) {
  ExtensionsBase::Reaction(StaticType::UI, message, parameters);
}

}  // namespace

CameraSystemVelkarro* VehicleVelkarro::LaunchCamera() const { return As<CameraSystemVelkarro>(Camera.Get()); }

void VehicleVelkarro::Reaction(Message message, const Params& parameters) {
  switch (message) {
    case Message::Button:
      if (parameters.Get<ButtonKey>() != ButtonKey::Space) return;
      if (parameters.Get<ButtonMode>() == ButtonMode::Down) {
        // After a throw shoot_ stays true until StartGame, so another press starts nothing.
        if (!launch_.IsRunning() && InputOn && !shoot_) Start(Launch(), &launch_);
      } else if (parameters.Get<ButtonMode>() == ButtonMode::Up && launch_.IsRunning()) {
        if (UI()->CurrentPage() == Page::FastMenu) return;  // a pause hides the button; he aims on after it
        // The first release counts and later ones change nothing. The velocity must be kept now,
        // since Move sets it to zero as soon as shoot_ is true.
        if (!std::exchange(shoot_, true)) velocityShoot_ = rigidbody->Velocity();
      }
      return;
    case Message::Axis:
      return VehiclePursuit::Reaction(message, parameters);
    case Message::ToHangar:
      return ResetDrivers();
    case Message::ButtonClicked:
      if (parameters.Get<std::string>() == "go") DebugTools::Log(this, DebugSubject::PROG, "go");
      return;
    default:
      return;
  }
}

void VehicleVelkarro::ResetDrivers() {
  InputOn = false;  // it must not roll on into a zone and end the attempt that is prepared now
  // Launch, Aim and the time routines run under handles of their own, so each is stopped by
  // itself. This comes before the scale is set, or a running ChangeTimeScale would overwrite it in
  // a later frame.
  launch_.Stop();
  aim_.Stop();
  timeScale_.Stop();
  failing_.Stop();
  Time().SetScale(1);
  ExtensionMethods::SafeSetGOstate(aimerParent, false);
  if (Camera) Camera->SetTarget(nullptr);
  for (RagdollController* driver : ragdolls) {
    if (driver) driver->Reset(ragdollPoint);
  }
  SetSpeed(0.0f);
}

void VehicleVelkarro::SetPosition(const Vector3& position) {
  Tell(Message::GamePhase, {GamePhase::Game});
  // With an empty list the driver chosen before, if any, stays.
  if (!ragdolls.empty()) {
    ragdoll_ = ExtensionMethods::RandomElement(ragdolls);
    ragdoll_->object->SetActive(true);
    ragdoll_->object->SetLayer(engine::Layers::Find("Player"), true);
    ragdoll_->Repair(ragdollPoint);
  }
  VehiclePursuit::SetPosition(position);
  ExtensionMethods::SafeSetGOstate(aimerParent, false);
  if (CameraSystemVelkarro* camera = LaunchCamera()) {
    if (gameController_ && gameController_->CurrentStage())
      camera->SetStage(gameController_->CurrentStage()->CamData());
    camera->SetTargetImmediately(transform);
    camera->SetCanRotate(true);
    camera->SetTargetRotation();
  }
  SetNitro(0);
  SetAim(0);
  Tell(Message::SwitchCamera, {CamState::TargetVehicleMove});
}

void VehicleVelkarro::StartGame() {
  VehiclePursuit::StartGame();
  shoot_ = fail_ = false;
  launch_.Stop();
  ExtensionMethods::SafeSetGOstate(aimerParent, false);
  Tell(Message::GamePhase, {GamePhase::Moving});
  SetNitro(0);
  SetAim(0);
  // Looked up until it is found, then kept. A SetPosition before the first StartGame finds none
  // and leaves the camera without its stage, so the stage is handed over again below.
  if (!gameController_)
    gameController_ = OptionalServices::ByKey<GameControllerVelkarro>(StaticType::GameManager);
  if (CameraSystemVelkarro* camera = LaunchCamera()) {
    // The stage runs along the world's z axis, and the camera's view decides which way: a forward
    // z of -0.7 gives (0, 0, -1). Steer and LimitSpin measure against this direction.
    mainDirection = Vector3::Forward() * (camera->transform->Forward().z < 0 ? -1.0f : 1.0f);
    camera->SetRotator(5, 1);
    if (gameController_ && gameController_->CurrentStage())
      camera->SetStage(gameController_->CurrentStage()->CamData());
  }
  // On the default gauge, this is above 6750 of 7500 turns.
  if (tachometer_->Percent() > 0.9f) PlaySound("tires_start");
}

void VehicleVelkarro::SetModel(engine::SceneObject* model) {
  VehiclePursuit::SetModel(model, object->Layer());
  if (!model) return;
  if (ragdoll_) ragdoll_->object->SetLayer(engine::Layers::Find("Player"), true);
  for (engine::Transform* child : model->transform->Children()) {
    if (child->object->name.find("ragdoll") == std::string::npos) continue;
    // The first child with "ragdoll" in its name marks the seat of this model. Without one the
    // seat stays where it was.
    if (ragdollPoint) ragdollPoint->SetPosition(child->Position());
    break;
  }
  const Params place = {transform, transform->Position()};
  // The old engine sound goes before the new one is fetched, so that two engines never run for one
  // car.
  if (engineSFX_) engineSFX_->Discard(place);
  engineSFX_ = soundContainer ? soundContainer->GetNode("engine", place) : nullptr;
  if (engineSFX_) engineSFX_->Play(place);
}

void VehicleVelkarro::SetSettings(Morvik::Settings* stats) {
  VehiclePursuit::SetSettings(stats);
  if (!tunedFor) return;
  const auto share = [&](SettingName name) {
    // A ratio to the reference car: 120 against 100 gives 1.2. The reference values must not be
    // zero. Without tunedFor the shares stay as they are.
    return stats->Get(name)->current / tunedFor->Get(name)->current;
  };
  motorShare_ = share(SettingName::Accelerate);
  speedShare_ = share(SettingName::Speed);
  brakesShare_ = share(SettingName::Reduction);
}

void VehicleVelkarro::WhenDestroyed() {
  VehiclePursuit::WhenDestroyed();
  if (engineSFX_) engineSFX_->Discard({});
}

void VehicleVelkarro::SetNitro(float value) {
  // Capped at the top alone: a bonus at 5 of 5 leaves 5.
  nitro->current = std::min(value, nitro->max);
  nitro->Send();
}

void VehicleVelkarro::SetSpeed(float metresPerSecond) {
  // 20 metres a second become 72 km/h.
  gauge_->current = metresPerSecond * kmhPerMetrePerSecond;
  gauge_->Send();
}

void VehicleVelkarro::SetTachometer(float turns) {
  // A frame of 0.02 seconds closes a tenth of the gap. The cap at 1 keeps a frame longer than 0.2
  // seconds from overshooting.
  tachometer_->Set(Maths::Lerp(tachometer_->current, turns, std::min(1.0f, Time().Delta() * 5)));
}

void VehicleVelkarro::SetAim(float degrees) { aimAngle_->Set(degrees); }

void VehicleVelkarro::UpdateGears() {
  if (!InputOn || !onGround_ || transmissions.empty()) {
    // Nothing drives the wheels here, so the needle follows the pedal: half of it shows 3750 of
    // 7500 turns. This lets the player rev before the start.
    SetTachometer(tachometer_->max * std::abs(verticalAxis_));
  } else {
    // Takes the first gear whose top speed is not below the car's, which needs the list sorted
    // from slow to fast. With tops of 40, 80 and 120, a speed of 60 picks the second; 150 is
    // beyond them all and keeps the last.
    VehicleTransmission* gear = transmissions.back();
    for (VehicleTransmission* other : transmissions) {
      if (other->speed->max < gauge_->current) continue;
      gear = other;
      break;
    }
    SetTachometer(gear->GetRPM(gauge_->current));
    // The exchange stores the new gear and compares the old one, so the sound plays on a change
    // and not at every call.
    if (std::exchange(currentGear_, gear->index) != gear->index) PlaySound("gear");
  }
  if (!engineSFX_) return;
  engineSFX_->UpdateParameter({std::string("rpm"), tachometer_->Percent()});
  engineSFX_->UpdateParameter({std::string("speed"), gauge_->Percent()});
}

void VehicleVelkarro::Move() {
  // Comes before the returns below, so the needle and the engine sound also move while the car is
  // held still.
  UpdateGears();
  if (centerOfMass) rigidbody->SetCenterOfMass(centerOfMass->LocalPosition());
  if (shoot_ || !InputOn) {
    // Before the start and after the throw the car is pinned to its place; a crashed one is left
    // to the physics.
    if (!IsCrashed) rigidbody->SetVelocity({});
    return;
  }
  if (IsCrashed) return;
  // Before the branch for failing, so that a braking car is also kept from spinning.
  LimitSpin();
  if (fail_) return Decelerate();
  currentDistance_ += lastPosition_.DistanceTo(transform->Position());
  lastPosition_ = transform->Position();
  Steer();
  OnGroundUpdate();
  OnMove(DistancePercent());
  WheelsUpdate(verticalAxis_);
  MoveForcesUpdate(horizontalAxis_, false);
  SetSpeed(rigidbody->Velocity().Length());
  StageLogic* stage = gameController_ ? gameController_->CurrentStage() : nullptr;
  // Written at each step of the ride and no longer once shoot_ is set, so the stage keeps the
  // driver's height from just before the throw.
  if (stage && ragdoll_) stage->SetStartHeight(ragdoll_->transform->Position().y);
}

// Without the player's hand it goes back to the middle of the stage.
void VehicleVelkarro::Steer() {
  const float step = Time().StepLength();
  if (std::abs(horizontalAxis_) > 0.1f) {
    // Any clear steering renews the timer. Until it has run down, the player's input sets the
    // angle, even if it is zero.
    helperTimer->Refresh();
  } else {
    helperTimer->current -= step;
  }
  if (helperTimer->current > 0) {
    angle_ = horizontalAxis_ * steer;
    return;
  }
  float away = Maths::SignedAngle(transform->Forward(), mainDirection, Vector3::Up());
  // In reverse the same wheel angle turns the nose the other way.
  if (rigidbody->Velocity().Dot(transform->Forward()) < 0) away = -away;  // it backs up
  // 45 degrees off the middle aim for a quarter of the full steering angle. A step of 0.02 seconds
  // goes a fifth of the way there, so the wheels don't jerk.
  angle_ = Maths::Lerp(angle_, Maths::Clamp(away / 180, -1.0f, 1.0f) * steer, step * 10);
}

// At full speed, a touch of the rails would spin the car round or roll it over. But they may turn it back to
// the middle of the stage: a car that stays turned into them sticks to them.
void VehicleVelkarro::LimitSpin() {
  constexpr float fastestRoll = 0.5f, fastestAway = 0.4f, fastestBack = 1.5f;  // radians a second
  // ShakeContact runs for half a second after a hit, and that is how long the limits hold.
  if (!contact_.IsRunning()) return;
  const bool isLeft = Maths::SignedAngle(transform->Forward(), mainDirection, Vector3::Up()) > 0;
  // The limits are meant about the car's own axes, so the spin is taken into its space and turned
  // back at the end. Pitch, about x, is left alone.
  Vector3 spin = transform->DirectionToLocal(rigidbody->AngularVelocity());
  // The side that leads back gets the wider limit. With the car turned left, a spin of 3 becomes
  // 1.5, and one of -3 becomes -0.4; turned right, they become 0.4 and -1.5.
  spin.y = Maths::Clamp(spin.y, -(isLeft ? fastestAway : fastestBack), isLeft ? fastestBack : fastestAway);
  spin.z = Maths::Clamp(spin.z, -fastestRoll, fastestRoll);
  rigidbody->SetAngularVelocity(transform->Rotation() * spin);
}

void VehicleVelkarro::Decelerate() {
  constexpr float minMagnitude = 6;
  const Vector3 velocity =
      Maths::Lerp(rigidbody->Velocity(), Vector3(), std::min(1.0f, 2 * Time().StepLength()));
  // Each step of 0.02 seconds takes 4 percent of the speed, which alone would never reach zero. So
  // below 6 metres a second the car stops at once.
  rigidbody->SetVelocity(velocity.Length() < minMagnitude ? Vector3() : velocity);
  Stop();
  SetSpeed(rigidbody->Velocity().Length());
}

void VehicleVelkarro::WhenTriggerEntered(engine::Collider* other) {
  VehiclePursuit::WhenTriggerEntered(other);
  const engine::SceneObject* zone = other->object;
  // The rear axle may still roll in after an early launch.
  if (zone->name.find("Jump") != std::string::npos && !launch_.IsRunning() && InputOn && !shoot_) {
    Tell(Message::GamePhase, {GamePhase::Aiming});
    timeScale_.Stop();
    Start(SlowOnRamp(), &timeScale_);
    if (LaunchCamera()) LaunchCamera()->SetRotator(0, 1);
  }
  if (zone->tag == "Bonus") SetNitro(nitro->current + 1);
  // The exchange stands last, so fail_ is set only if the other conditions hold, and a second zone
  // does not start the wait anew.
  if (zone->name.find("Fail") != std::string::npos && !shoot_ && InputOn && !std::exchange(fail_, true)) {
    PlaySound("brake");
    DrawSkidmarks();
    // While the player aims, the time scale belongs to Launch; otherwise the slow ramp ends here.
    if (!launch_.IsRunning()) {
      timeScale_.Stop();
      Time().SetScale(1);
    }
    Start(FailLater(), &failing_);
  }
}

Routine VehicleVelkarro::FailLater() {
  co_await engine::Seconds(1);
  // The button may still be let go during the wait. Then the throw counts, and the failure brings
  // no result page.
  if (gameController_ && !shoot_) gameController_->OnResultPage();
}

void VehicleVelkarro::WhenCollisionBegan(const engine::Collision& collision) {
  VehiclePursuit::WhenCollisionBegan(collision);
  // Further hits within the running half second neither vibrate nor sound again, and do not extend
  // the time in which LimitSpin works.
  if (!shoot_ && InputOn && !contact_.IsRunning()) Start(ShakeContact(), &contact_);
}

Routine VehicleVelkarro::ShakeContact() {
  Vibrate(40);
  PlaySound("crash");
  co_await engine::Seconds(0.5f);
}

void VehicleVelkarro::CheckCollider(engine::Collider* other) {
  if (auto* crashable = other->object->GetAbove<CrashableObject>()) crashable->Death();
}

Vector3 VehicleVelkarro::LaunchForce(const Vector3& velocity) const {
  // Of the car's velocity only the size counts here; the direction is the aimer's. At 20 metres a
  // second, a force of 5000 and 3 nitro, that is 20 * 5000 * 1.99 = 199000.
  return aimer->Forward() * (velocity.Length() * catapultForce * (1 + 0.33f * nitro->current));
}

Routine VehicleVelkarro::Launch() {
  Tell(Message::AimingStart);
  // SlowOnRamp may still be waiting. Left alone, it would set the scale back to 1 in the midst of
  // the aiming.
  timeScale_.Stop();
  Start(ChangeTimeScale(timeScaleAim), &timeScale_);
  Start(Aim(), &aim_);
  while (!shoot_) co_await engine::NextFrame();
  aim_.Stop();
  Tell(Message::AimingFinish);
  // The attempt has ended while he aimed, for example in the water.
  if (gameController_ && !gameController_->IsRunning()) {
    // Nobody was thrown, so the flag is taken back along with the slow time and the aimer.
    shoot_ = false;
    timeScale_.Stop();
    Time().SetScale(1);
    ExtensionMethods::SafeSetGOstate(aimerParent, false);
    co_return;
  }
  Vibrate(50);
  Tell(Message::SwitchCamera, {CamState::TargetVehicleMove});
  // Uses the velocity stored at the release, as Move may have stopped the body since.
  if (ragdoll_ && aimer) ragdoll_->Launch(LaunchForce(velocityShoot_), velocityShoot_);
  timeScale_.Stop();
  Start(ChangeTimeScale(timeScaleFlight), &timeScale_);
  Tell(Message::GamePhase, {GamePhase::Fly});
  if (LaunchCamera() && ragdoll_) LaunchCamera()->PassTo(ragdoll_->transform);
  ExtensionMethods::SafeSetGOstate(aimerParent, false);
  rigidbody->SetVelocity({});
  if (!IsTutorialRunning()) co_return;
  co_await engine::RealSeconds(0.5f);
  Tell(Message::Fly);
}

// The gauge swings between the ground and the sky, at real speed.
Routine VehicleVelkarro::Aim() {
  ExtensionMethods::SafeSetGOstate(aimerParent, true);
  RealTicks ticks;
  // The first sweep goes at 1.5 degrees a tick and the later ones at 1. The angle runs from 0 to
  // -90, and the gauge shows it without its sign: -30 as 30.
  float angle = 0, step = -1.5f;
  while (!shoot_) {
    co_await engine::NextFrame();
    // A long frame may bring several ticks and a short one none, so the swing keeps its pace at
    // any frame rate.
    for (int32_t i = ticks.Take(); i > 0; i--) {
      angle += step;
      SetAim(std::abs(angle));
      if (aimerParent) aimerParent->SetLocalEulerAngles({angle, 0, 0});
      if (angle > 0) {
        angle = 0;
        step = -1;
      } else if (angle < -90) {
        angle = -90;
        step = 1;
      }
    }
  }
}

// At full speed the ramp would be behind him before he finds the button.
Routine VehicleVelkarro::SlowOnRamp() {
  Time().SetScale(timeScaleRamp);
  co_await engine::Seconds(0.8f);
  Time().SetScale(1);
}

Routine VehicleVelkarro::ChangeTimeScale(float target) {
  RealTicks ticks;
  const float start = Time().Scale();
  for (float progress = 0; progress < 1;) {
    co_await engine::NextFrame();
    // Counts real ticks, because game time nearly stands still at the scale used for aiming.
    // Halfway from 1 to 0.01 the scale is about 0.5.
    progress += static_cast<float>(ticks.Take()) * RealTicks::length / timeScaleLerpTime;
    Time().SetScale(Maths::Lerp(start, target, std::min(progress, 1.0f)));
  }
  Time().SetScale(target);
}

void VehicleVelkarro::Describe(engine::Type& type) {
  type.Field("ragdollPoint", &VehicleVelkarro::ragdollPoint);
  type.Field("ragdolls", &VehicleVelkarro::ragdolls);
  type.Field("tunedFor", &VehicleVelkarro::tunedFor);
  type.Field("catapultForce", &VehicleVelkarro::catapultForce);
  type.Field("transmissions", &VehicleVelkarro::transmissions);
  type.Field("aimerParent", &VehicleVelkarro::aimerParent);
  type.Field("aimer", &VehicleVelkarro::aimer);
  type.Field("nitro", &VehicleVelkarro::nitro);
  type.Field("timeScaleRamp", &VehicleVelkarro::timeScaleRamp);
  type.Field("timeScaleAim", &VehicleVelkarro::timeScaleAim);
  type.Field("timeScaleFlight", &VehicleVelkarro::timeScaleFlight);
  type.Field("timeScaleLerpTime", &VehicleVelkarro::timeScaleLerpTime);
  type.Field("mainDirection", &VehicleVelkarro::mainDirection);
  type.Field("helperTimer", &VehicleVelkarro::helperTimer);
}
ENGINE_TYPE(VehicleVelkarro)

}  // namespace Morvik
