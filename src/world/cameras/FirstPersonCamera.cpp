/*
 * Drives a first-person view in two stages: Reaction gathers looks, crouching, death and recoil as
 * messages arrive, and EachStep turns them into angles. A step ends in Look, or in FollowTarget
 * while he is zoomed in on a target and the mouse rests; then the hands are set back and Aim is
 * called. Yaw goes to rotationObject and pitch to the camera. What pitch_ holds is the view
 * without the running kick, which is taken off only when the angle is written.
 */
#include "world/cameras/FirstPersonCamera.h"

#include "combat/aiming/AutoAimer.h"
#include "combat/weapons/Recoil.h"
#include "core/helpers/ExtensionMethods.h"
#include "core/messages/Message.h"
#include "core/services/ExtensionsBase.h"
#include "core/services/OptionalServices.h"
#include "core/values/Clamper.h"
#include "data/options/IOptions.h"
#include "data/options/OptionType.h"
#include "engine/content/Layers.h"
#include "engine/graphics/Camera.h"
#include "engine/maths/Maths.h"
#include "engine/physics/Physics.h"
#include "world/cameras/ICameraEffecter.h"
#include "world/input/AxisValues.h"
#include "world/input/ButtonKey.h"
#include "world/input/ButtonMode.h"

namespace Morvik {

using engine::Maths;
using engine::Vector2;
using engine::Vector3;

FirstPersonCamera::FirstPersonCamera() : recoil(New<Recoil>()), autoAimer(New<AutoAimer>()) {}

void FirstPersonCamera::WhenStarted() {
  PlainMainCamera::WhenStarted();
  currentPosition_ = normalPosition;
  ExtensionsBase::AddSubscriber(StaticType::Input, this);
  // The place at rest, from which each step measures the kick; adding to the current place would
  // let the hands drift.
  if (engine::Transform* hands = Hands()) handsPos_ = hands->LocalPosition();
  autoAimer->Init(rotationObject, transform);
}

void FirstPersonCamera::WhenEnabled() { ExtensionsBase::AddSubscriber(StaticType::Input, this); }

// Looks made while it is off are then not gathered, and can't swing the view when it comes back.
void FirstPersonCamera::WhenDisabled() { ExtensionsBase::RemoveSubscriber(StaticType::Input, this); }

engine::Camera* FirstPersonCamera::Camera() { return camera; }

ICameraEffecter* FirstPersonCamera::Effecter() { return object->Get<ICameraEffecter>(); }

bool FirstPersonCamera::InZoom() { return Effecter() && Effecter()->InZoom(); }

engine::Transform* FirstPersonCamera::Hands() {
  // Depends on the order of the children: the hands have to be the one with index 1.
  return handsCamera ? handsCamera->transform->Child(1) : nullptr;
}

Vector2 FirstPersonCamera::Sencitivity() {
  Vector2 speed = sencitivityNormal;
  // A Percent of 0 gives the zoomed speed and 1 the normal one: between 4 and 10, 0.5 gives 7.
  if (InZoom()) speed = Maths::LerpUnclamped(sencitivityZoom, speed, Effecter()->ZoomFOV()->Percent());
  auto* options = OptionalServices::Options();
  // The option counts in hundredths, so 50 halves the speed.
  return options ? speed * (options->GetValue(OptionType::MouseSensitivity) * 0.01f) : speed;
}

// At once, or the next picture would show him on the way there.
void FirstPersonCamera::LookAhead() {
  // The kept angles have to go too, or the next Look would write the old direction back.
  pitch_ = yaw_ = 0;
  for (engine::Transform* part : {rotationObject.Get(), camera->transform}) part->SetLocalEulerAngles({});
}

// Messages

void FirstPersonCamera::Reaction(Message message, const Params& parameters) {
  switch (message) {
    case Message::Button:
      if (parameters.Get<ButtonKey>() != ButtonKey::Fire2) return;
      if (parameters.Get<ButtonMode>() == ButtonMode::Down && handsCamera) ToggleScope();
      return;
    case Message::Axis:
      // Both axes come in one message; one without these values changes nothing.
      if (auto* axes = parameters.Get<AxisValues>()) {
        axis_ = {axes->Of(Axis::Mouse_X), axes->Of(Axis::Mouse_Y)};
        // Several frames can pass between two steps, and axis_ alone would keep only the last of
        // their looks.
        looksSinceStep_ += axis_;
        lastLook_ = axis_;
        // Starts below zero by the part of a step that has already passed: 0.4 of a step of 0.02
        // seconds gives -0.008, and the next step brings it to 0.012.
        lookTime_ = -engine::Client::Current().Of<engine::Physics>().PartOfStep() *
                    engine::Client::Current().clock.StepLength();
      }
      return;
    case Message::Destroy:
      return SetAlive(false);
    case Message::Respawn:
      return SetAlive(true);
    case Message::Recoil:
      return OnRecoil(parameters.Get<float>());
    case Message::Crouch:
      // Only the goal changes here; Look eases the eye towards it.
      currentPosition_ = parameters.Get<bool>() ? crouchPosition : normalPosition;
      return;
    default:
      return;
  }
}

void FirstPersonCamera::ToggleScope() {
  // Read before the event, which may change the zoom. Going in, the hands camera is left with no
  // layers to draw; coming out, it gets its layer back.
  const bool wasZoomed = InZoom();
  handsCamera->cullingMask = wasZoomed ? engine::Layers::Mask({"LocalPlayer"}) : 0;
  ExtensionsBase::Event(StaticType::UI, Message::Zoom, {!wasZoomed});
}

void FirstPersonCamera::SetAlive(bool alive) {
  // A respawn leads to the normal position even if he was crouching when he died.
  currentPosition_ = alive ? normalPosition : deathPosition;
  ExtensionMethods::SafeSetGOstate(handsCamera, alive);
}

void FirstPersonCamera::OnRecoil(float power) {
  engine::Log::Info("Recoil!", this);
  if (kick_) {
    kick_.Stop();
    // Moves the present kick into the lasting pitch: a value of 3 lowers pitch_ by 3, which looks
    // further up, and the next kick starts from there.
    pitch_ -= recoil->Value();  // so that a burst climbs
  }
  Start(KickSoon(power), &kick_);
}

Routine FirstPersonCamera::KickSoon(float power) {
  // During this wait the kick hasn't begun, so a further recoil can still stop it and put its own
  // in its place.
  co_await engine::Seconds(0.02f);
  recoil->Start(this, power);
}

// Steps

void FirstPersonCamera::EachStep() {
  for (engine::Transform* part : {rotationObject.Get(), camera->transform})
    engine::Client::Current().Of<engine::Physics>().SmoothMove(part);
  // Taken at each step even when sumsLooks is off, or the sum would pile up unused.
  const Vector2 looks = TakeLooks();
  if (sumsLooks) axis_ = looks;
  autoAimer->Check();
  // The slightest look to any side gives the view back to the player in the same step.
  if (InZoom() && autoAimer->Active() && axis_ == Vector2::Zero()) {
    FollowTarget();
  } else {
    Look(engine::Client::Current().clock.StepLength());
  }
  // A recoil value of 6 sets the hands back by 0.1, and 0 puts them exactly at rest.
  if (engine::Transform* hands = Hands())
    hands->SetLocalPosition(handsPos_ + Vector3::Back() * (recoil->Value() / 60));
  // Called once the turning and moving of this step are done.
  Aim(cameraTransform, mask);
}

// Some frames have no step. So that he turns evenly, a look lasts as long as the frame after it, and what
// lies behind the end of a step is left to the next one.
Vector2 FirstPersonCamera::TakeLooks() {
  const engine::Clock& clock = engine::Client::Current().clock;
  lookTime_ += clock.StepLength();
  // With a lookTime_ of 0.012 and a frame of 0.016 seconds, three quarters of the last look lie
  // within this step and a quarter is the rest.
  const Vector2 rest = lastLook_ * (1 - Maths::Clamp01(lookTime_ / clock.Delta()));
  // The rest opens the next sum and is taken off this one, so each look is counted once in all. If
  // no new look comes, the next step has passed its end and returns that quarter.
  return std::exchange(looksSinceStep_, rest) - rest;
}

// Lets the aimer work first and then reads the angles back from the transforms, so that Look later
// goes on from there without a jump. DeltaAngle makes the pitch signed, 350 becoming -10, as the
// limits in Look expect.
void FirstPersonCamera::FollowTarget() {
  axis_ = autoAimer->Update(recoil->Value());
  // The kick isn't part of it, or the view would stay up once the target is gone.
  pitch_ = Maths::DeltaAngle(0, camera->transform->LocalEulerAngles().x) + recoil->Value();
  yaw_ = rotationObject->LocalEulerAngles().y;
}

void FirstPersonCamera::Look(float seconds) {
  const Vector2 turn = axis_.Scaled(Sencitivity()) * seconds;
  // The limit holds for the view without the kick: at -85 with a recoil value of 3, the camera is
  // set to -88.
  pitch_ = Maths::Clamp(pitch_ - turn.y, -85.0f, 85.0f);
  yaw_ += turn.x;
  engine::Transform* eye = camera->transform;
  eye->SetLocalEulerAngles({pitch_ - recoil->Value(), 0, 0});
  rotationObject->SetLocalEulerAngles({0, yaw_, 0});
  // Covers a share of the way that is left, 0.04 in a step of 0.02 seconds, so the eye slows down
  // as it comes near. Without a position it stays where it is.
  if (currentPosition_)
    eye->SetPosition(Maths::Slerp(eye->Position(), currentPosition_->Position(), 2 * seconds));
}

void FirstPersonCamera::Check(engine::Faults& faults) {
  // These three are used elsewhere without a test. A missing handsCamera is no fault, as Hands
  // then gives null and no hands are moved.
  if (!camera || !rotationObject || !cameraTransform) {
    faults.push_back("A first-person camera needs its camera, rotationObject and cameraTransform");
  }
}

void FirstPersonCamera::Describe(engine::Type& type) {
  type.Field("sencitivityNormal", &FirstPersonCamera::sencitivityNormal);
  type.Field("sencitivityZoom", &FirstPersonCamera::sencitivityZoom);
  type.Field("sumsLooks", &FirstPersonCamera::sumsLooks);
  type.Field("camera", &FirstPersonCamera::camera);
  type.Field("rotationObject", &FirstPersonCamera::rotationObject);
  type.Field("recoil", &FirstPersonCamera::recoil);
  type.Field("normalPosition", &FirstPersonCamera::normalPosition);
  type.Field("crouchPosition", &FirstPersonCamera::crouchPosition);
  type.Field("deathPosition", &FirstPersonCamera::deathPosition);
  type.Field("cameraTransform", &FirstPersonCamera::cameraTransform);
  type.Field("mask", &FirstPersonCamera::mask);
  type.Field("handsCamera", &FirstPersonCamera::handsCamera);
  type.Field("autoAimer", &FirstPersonCamera::autoAimer);
  type.Rule<&FirstPersonCamera::Check>();
}
ENGINE_TYPE(FirstPersonCamera)

}  // namespace Morvik
