/*
 * Carries the driver from his seat through the flight to the result page and back. Launch frees
 * the trunk and swaps the animator for the ragdoll; from then on EachFrame reports the distance,
 * floats him in water and, after the first second, steers him and watches for rest. Messages only
 * store the steering in axis_, and CheckRest turns it into pushes. The limbs enter themselves
 * through AddPart and pass their hits to Collision. shooted_ holds from the launch to the repair,
 * while stopped_ marks a flight that is over, so Repair has to come before the next Launch.
 */
#include "projects/traffic/launch/driver/RagdollController.h"

#include <algorithm>
#include <cmath>

#include "core/helpers/ExtensionMethods.h"
#include "core/messages/Message.h"
#include "core/services/ExtensionsBase.h"
#include "core/services/OptionalServices.h"
#include "engine/animation/Animator.h"
#include "engine/graphics/Light.h"
#include "engine/graphics/Material.h"
#include "engine/graphics/renderers/SkinnedRenderer.h"
#include "engine/maths/Maths.h"
#include "engine/objects/Type.h"
#include "engine/physics/Body.h"
#include "engine/physics/Collider.h"
#include "engine/physics/Collision.h"
#include "engine/physics/PhysicsMaterial.h"
#include "engine/scene/Client.h"
#include "engine/scene/SceneObject.h"
#include "media/effects/IEffects.h"
#include "media/sound/nodes/SoundNodeBase.h"
#include "media/sound/players/SoundEventsContainerMono.h"
#include "media/tweens/BounceAnimator.h"
#include "media/vibration/IVibrationSystem.h"
#include "projects/traffic/launch/cameras/CameraSystemVelkarro.h"
#include "projects/traffic/launch/driver/UnitPartPhys.h"
#include "projects/traffic/launch/run/GameControllerVelkarro.h"
#include "projects/traffic/launch/water/WaterObject.h"
#include "world/input/Axis.h"

namespace Morvik {

using engine::Maths;
using engine::PushMode;
using engine::Vector3;

namespace {

constexpr float firstSecond = 1;  // in which nothing ends his flight

float Now() { return engine::Client::Current().clock.Now(); }

// The factors say what a frame changes at 60 frames a second, while the game runs at three quarters of its
// speed. They must change as much at any other number, and nothing during a pause.
float Frames() { return engine::Client::Current().clock.Delta() * 60 / 0.75f; }

}  // namespace

void RagdollController::WhenStarted() {
  // Both subscriptions end in Reaction. SwitchCamera goes out under UI, from SetDrowned as well.
  ExtensionsBase::AddSubscriber(StaticType::Input, this);
  ExtensionsBase::AddSubscriber(StaticType::UI, this);
}

void RagdollController::WhenDestroyed() { DiscardWind(); }

// Looked up at each call and not kept; it may be null, which the callers test.
CameraSystemVelkarro* RagdollController::Camera() {
  return OptionalServices::ByKey<CameraSystemVelkarro>(StaticType::MainCamera);
}

GameControllerVelkarro* RagdollController::GameController() {
  return OptionalServices::ByKey<GameControllerVelkarro>(StaticType::GameManager);
}

// Until then hits neither end the steering nor vibrate, and CheckRest, which also applies the
// steering, does not run.
bool RagdollController::Ready() const { return Now() - launchTime_ > firstSecond; }

// Halfway, after 1.5 seconds, it is 0.5. It weakens only the upward steering.
float RagdollController::LaunchK() const { return Maths::Clamp(1 - (Now() - launchTime_) / 3, 0.0f, 1.0f); }

// Steering grips better at speed: with the default factor, 25 metres a second give 0.5 * 0.45 =
// 0.225, and anything below 10 counts as 10.
float RagdollController::K() const {
  return Maths::Clamp(rigidbody->Velocity().Length() / 50, 0.2f, 1.0f) * mainControlK;
}

void RagdollController::AddPart(UnitPartPhys* part) { parts_.emplace_back(part); }

void RagdollController::SetKinematic(bool on) {
  for (UnitPartPhys* part : parts_) {
    if (part) part->SetKinematic(on);
  }
}

void RagdollController::Play(SoundEventsContainerMono* sounds, const std::string& id) {
  if (sounds) sounds->Play(id, {transform, transform->Position()});
}

void RagdollController::PlayVoice(const std::string& id) { Play(soundsVoice, id); }

void RagdollController::PlayFall(engine::PhysicsMaterial* material) {
  if (soundsFall) soundsFall->Play({material, transform, transform->Position()});
}

void RagdollController::Launch(const Vector3& force, const Vector3& velocity) {
  // The first call sets the flag and goes on; later ones return here until Repair clears it.
  if (std::exchange(shooted_, true)) return;
  controlled = true;
  RagdollOn(true);
  stopped_ = false;
  rigidbody->SetVelocity({});  // that of his seat is part of what he gets
  // Both are added as a change of speed, so the force counts in the same unit as the velocity.
  rigidbody->Push(force + velocity, PushMode::VelocityChange);
  // The clock of his rest starts anew too. With the time of an earlier flight, CheckRest could end
  // this one at its first look.
  launchTime_ = stoppedTime_ = Now();
  Collided = false;
  if (auto* game = GameController()) game->SetShoot(transform->Position());
  PlayVoice("fear");
  SetFire(false);
  PlayFall(glassMaterial);
  // Stop only silences the node of the last flight and keeps it, so it has to go before a new one
  // takes its place.
  DiscardWind();
  const Params place = {transform, transform->Position()};
  if (soundWind) wind_ = soundWind->GetNode("wind", place);
  if (wind_) wind_->Play(place);
}

void RagdollController::DiscardWind() {
  if (wind_) wind_->Discard({});
  wind_ = nullptr;
}

void RagdollController::RagdollOn(bool on) {
  if (animator) animator->SetEnabled(!on);
  // Reset leaves the object switched off.
  object->SetActive(true);
  // A release that is still waiting would otherwise switch the limbs on after he is back in his
  // seat.
  freeing_.Stop();
  StretchLimbs();
  if (on) {
    // The seat has to be noted before he is taken off it, as it is the only way back.
    parent_ = transform->Parent();
    transform->SetParent(nullptr);
    rigidbody->SetKinematic(false);
    rigidbody->SetConstraints(engine::BodyConstraints::None);
    rigidbody->smoothing = true;
    rigidbody->Wake();
    Start(FreeLimbs(), &freeing_);
    return;
  }
  // Before a first launch no seat has been noted, and he stays where he hangs.
  if (parent_) {
    transform->SetParent(parent_);
    transform->SetLocalRotation(engine::Quaternion::Identity());
    transform->SetLocalPosition({});
  }
  ExtensionMethods::SafeSetGOstate(ragdollPart, false);
  SetKinematic(true);
  rigidbody->SetKinematic(true);
  rigidbody->SetConstraints(engine::BodyConstraints::FreezeAll);
  rigidbody->smoothing = false;
  rigidbody->Sleep();
}

// Neither his seat nor his last fall may bend the joints beyond their limits.
void RagdollController::StretchLimbs() {
  // The trunk may be among the parts. It is left out, since its place is set by the seat or the
  // flight.
  for (UnitPartPhys* part : parts_) {
    if (part && part->rigidbody != rigidbody) part->ResetPose();
  }
}

// They would push him out of his seat if they were loose at once.
Routine RagdollController::FreeLimbs() {
  co_await engine::Seconds(0.02f);
  ExtensionMethods::SafeSetGOstate(ragdollPart, true);
  SetKinematic(false);
  TakeLimbsAlong();
}

// Left to the joints, they would tear at him. They trail behind a little, which turns him over.
void RagdollController::TakeLimbsAlong() {
  // At 20 metres a second the limbs get 18.6.
  constexpr float trailing = 0.93f;
  for (UnitPartPhys* part : parts_) {
    if (part && part->rigidbody != rigidbody) part->rigidbody->SetVelocity(rigidbody->Velocity() * trailing);
  }
}

void RagdollController::EachFrame() {
  UpdateWind();
  UpdateHalo();
  if (drowned_) Float();
  // Wind, halo and floating go on without a flight; what follows is for the flight alone.
  if (!shooted_ || stopped_) return;
  if (auto* game = GameController()) game->ShowDistance(transform->Position());
  if (Ready()) CheckRest();
}

void RagdollController::UpdateWind() {
  // The gauges are set before the wind is looked for, so they are right without a sound too. After
  // the stop both get 0.
  magnitude->Set(stopped_ ? 0 : rigidbody->Velocity().Length());
  height->Set(stopped_ ? 0 : transform->Position().y);
  if (!wind_) return;
  wind_->UpdateParameter({std::string("speed"), magnitude->Percent()});
  wind_->UpdateParameter({std::string("height"), height->Percent()});
}

// Where he has landed, the ground would cut it off along a straight line.
void RagdollController::UpdateHalo() {
  // From its full size the halo is gone after 1.6 / 8 = 0.2 seconds of game time.
  constexpr float radius = 1.6f, fading = 8;  // metres, and metres a second
  if (!fireLight) return;
  const float lost = fading * engine::Client::Current().clock.Delta();
  fireLight->halo = controlled ? radius : std::max(fireLight->halo - lost, 0.0f);
}

void RagdollController::Float() {
  constexpr float mostSpeed = 10, lift = 0.15f;
  const Vector3& velocity = rigidbody->Velocity();
  // Above the surface the depth is negative and the push goes down, so he bobs about the water
  // line. The limits keep the lift from growing below 2 metres.
  const float depth = Maths::Clamp(waterPosY_ - transform->Position().y, -2.0f, 2.0f);
  // Above 10 metres a second the push is his whole speed reversed, which stops him dead; that is
  // no rate, so Frames() is left out. Otherwise 1 metre under water gives 0.15 metres a second for
  // each unit of Frames(), which is 1 at 60 frames a second and three quarters speed.
  rigidbody->Push(velocity.Length() > mostSpeed ? velocity * -1 : Vector3::Up() * (lift * depth * Frames()),
                  PushMode::VelocityChange);
}

void RagdollController::CheckRest() {
  constexpr float restSpeed = 1, restTime = 4;
  // Once a camera has shown the end, he counts as resting even while he still drifts or rolls.
  const bool rests = rigidbody->Velocity().Length() < restSpeed || Collided;
  // Each moving frame pushes the time on, so only an unbroken rest counts: last seen moving at 10
  // seconds, he is done just after 14.
  if (!rests) stoppedTime_ = Now();
  if (rests && Now() - stoppedTime_ > restTime) {
    // This sets stopped_, so EachFrame does not come here again and the result page is asked for
    // once.
    Stop();
    if (auto* game = GameController()) game->OnResultPage();
    return;
  }
  // This goes on while he waits for the end, but axis_ is zero once a limb's hit has ended the
  // steering.
  rigidbody->Push(Vector3{axis_.x, axis_.y, 0} * (K() * Frames()), PushMode::VelocityChange);
}

void RagdollController::Reaction(Message message, const Params& parameters) {
  if (message == Message::Axis) return Steer(parameters);
  if (message != Message::SwitchCamera) return;
  const CamState state = parameters.Get<CamState>();
  // SetDrowned sends TargetCharStop itself, so falling into water also starts the wait for the
  // end. Launch clears the flag.
  if (state == CamState::TargetCharStop || state == CamState::Perspective) Collided = true;
}

void RagdollController::Steer(const Params& parameters) {
  const float value = parameters.Get<float>();
  if (!controlled) {
    // An axis that is still held must not push him after the steering has ended.
    axis_ = {};
  } else if (parameters.Get<Axis>() == Axis::Vertical) {
    // Only the way up fades. After 1.5 seconds a full 1 gives 0.5 * 0.75 = 0.375, while -1 still
    // gives -0.75. The fading is worked out when the message comes, and the result stays until the
    // next one.
    axis_.y = (value > 0 ? value * LaunchK() : value) * verticalControlK;
  } else if (parameters.Get<Axis>() == Axis::Horizontal) {
    const auto* camera = Camera();
    const float right = camera ? camera->transform->Right().x : 1;
    // Only the sign of the camera's right side counts, so that right stays right in the picture.
    // With a right side of -0.8, a value of 1 gives 0.5 * 1 * -1 = -0.5; at exactly 0 there is no
    // push.
    axis_.x = horizontalControlK * value * static_cast<float>((right > 0) - (right < 0));
  }
}

void RagdollController::Collision(const engine::Collision& collision) {
  constexpr float painful = 10, pause = 0.1f;
  // The first hit after the first second ends the steering for the rest of the flight.
  if (controlled && Ready()) {
    controlled = false;
    axis_ = {};
  }
  if (collision.collider->object->tag == "Player") return;
  // It is the speed of the trunk that counts, not that of the limb. The pause makes one cry of
  // several limbs that hit at nearly the same time.
  if (rigidbody->Velocity().Length() > painful && Now() - timePain_ > pause) {
    timePain_ = Now();
    PlayVoice("pain");
    PlayFall(collision.collider->Material());
  }
  StartVibration();
}

// Hits on his own object come here, without the least speed and the pause that Collision asks for
// from the limbs.
void RagdollController::WhenCollisionBegan(const engine::Collision& collision) {
  if (!shooted_) return;
  PlayVoice("pain");
  PlayFall(collision.collider->Material());
}

void RagdollController::WhenTriggerEntered(engine::Collider* other) {
  const std::string& tag = other->object->tag;
  if (!shooted_) return;
  if (tag == "Result") {
    if (auto* mat = other->object->GetAbove<BounceAnimator>()) mat->SetPoint(transform->Position());
  } else if (tag == "Water") {
    PlayFall(other->Material());
    SetFire(false);
    // A negative id, as by default, means no splash.
    if (waterEffectId >= 0)
      Effects()->Play(waterEffectId, transform->Position(), engine::Quaternion::Identity());
  } else if (tag == "Fire") {
    SetFire(true);
  }
  if (tag != "Player") StartVibration();
}

void RagdollController::StartVibration() {
  const auto* camera = Camera();
  // The routine lasts a second after each pulse, so a row of hits gives at most one pulse a
  // second.
  if (!vibration_.IsRunning() && camera && camera->GetCurrentState() == CamState::TargetVehicleMove)
    Start(Vibrate(), &vibration_);
}

Routine RagdollController::Vibrate() {
  auto* vibration = OptionalServices::VibrationSystem();
  // Ending at once leaves the routine free, so the next hit can try again.
  if (!vibration || !shooted_ || !Ready()) co_return;
  vibration->Vibrate(30);
  co_await engine::Seconds(1);
}

void RagdollController::SetFire(bool burns) {
  // Only a change is heard; putting out a fire that does not burn is silent.
  if (fireEffect && fireEffect->IsActive() != burns) {
    Play(soundsActions, burns ? "fire_start" : "fire_end");
    fireEffect->SetActive(burns);
  }
  // Found at the first call and kept, so renderers added later do not glow.
  if (rends.empty()) {
    const auto all = object->GetAllBelow<engine::SkinnedRenderer>(true);
    rends.assign(all.begin(), all.end());
  }
  for (engine::SkinnedRenderer* renderer : rends) {
    engine::Material* material = renderer ? renderer->SharedMaterial() : nullptr;
    if (!material) continue;
    for (const char* name : {"_Color", "_NColor"}) {
      engine::Color color = material->GetColor(name);
      // Alpha alone switches the glow; the rest of the colour stays. This is done even without a
      // fire effect.
      color.a = burns ? 1 : 0;
      material->SetColor(name, color);
    }
  }
}

void RagdollController::WaterCollisionEnter(float yWaterPos) {
  // The height is noted even when he is already floating, so a new call moves the surface for
  // Float.
  waterPosY_ = yWaterPos;
  Drown();
}

void RagdollController::WaterCollisionExit() {
  // Leaving while he falls means he has sunk out through the bottom, which still counts as
  // drowning.
  if (rigidbody->Velocity().y < 0) {
    Drown();
  } else {
    SetDrowned(false);
  }
}

void RagdollController::Drown() {
  if (drowned_ || !shooted_) return;
  // This has to come before SetDrowned, which asks for another camera state, while the vibration
  // needs TargetVehicleMove.
  StartVibration();
  SetDrowned(true);
  if (auto* game = GameController()) game->SetContext(transform->Position());
}

void RagdollController::SetDrowned(bool on) {
  // Back in his seat, he is no end of a flight.
  if (shooted_) ExtensionsBase::Reaction(StaticType::UI, Message::SwitchCamera, {CamState::TargetCharStop});
  drowned_ = on;
  for (UnitPartPhys* part : parts_) {
    if (!part) continue;
    // Float lifts the trunk alone, so the limbs must not weigh it down.
    part->SetGravity(!on);
    part->SetSlow(on);
  }
}

void RagdollController::ReboundToTheTarget(const Vector3& target, float force) {
  if (std::exchange(rebounce_, true)) return;
  // The distance does not matter: a force of 40 adds 40 metres a second towards the target, on top
  // of the speed he has.
  rigidbody->Push((target - transform->Position()).Normalized() * force, PushMode::VelocityChange);
  TakeLimbsAlong();
}

void RagdollController::Repair(engine::Transform*) {
  // Cleared first, so that the steps below neither switch the camera nor let him drown again.
  shooted_ = false;
  rigidbody->SetVelocity({});
  RagdollOn(false);
  Stop();
  rebounce_ = false;
  // He may have been taken out of a pool. Otherwise he would float in the air from now on.
  if (auto* floating = object->Get<WaterObject>()) floating->SetInWater(false);
  SetDrowned(false);
  SetFire(false);
}

void RagdollController::Reset(engine::Transform* parent) {
  Repair(parent);
  // This has to come last, as the repair switches the object on.
  object->SetActive(false);
}

void RagdollController::Stop() {
  if (wind_) wind_->Stop({});
  stopped_ = true;
}

void RagdollController::Describe(engine::Type& type) {
  type.Field("rigidbody", &RagdollController::rigidbody);
  type.Field("animator", &RagdollController::animator);
  type.Field("ragdollPart", &RagdollController::ragdollPart);
  type.Field("controlled", &RagdollController::controlled);
  type.Field("soundsFall", &RagdollController::soundsFall);
  type.Field("soundsVoice", &RagdollController::soundsVoice);
  type.Field("soundWind", &RagdollController::soundWind);
  type.Field("soundsActions", &RagdollController::soundsActions);
  type.Field("fireEffect", &RagdollController::fireEffect);
  type.Field("fireLight", &RagdollController::fireLight);
  type.Field("glassMaterial", &RagdollController::glassMaterial);
  type.Field("waterEffectId", &RagdollController::waterEffectId);
  type.Field("horizontalControlK", &RagdollController::horizontalControlK);
  type.Field("verticalControlK", &RagdollController::verticalControlK);
  type.Field("mainControlK", &RagdollController::mainControlK);
  type.Field("rends", &RagdollController::rends);
  type.Field("magnitude", &RagdollController::magnitude);
  type.Field("height", &RagdollController::height);
}
ENGINE_TYPE(RagdollController)

}  // namespace Morvik
