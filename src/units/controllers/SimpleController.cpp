/*
 * Moves a unit on a body by walking, running or sprinting, relative to where it faces. Messages
 * only change what is remembered: the stick in axis, the view in requiredRotation_, and the speed
 * state; each physics step then applies these to the body. Button and Axis messages are passed on
 * to its own subscribers before it acts on them. A sprint needs both the held button and a stick
 * pushed forward, so either handler can begin or end it.
 */
#include "units/controllers/SimpleController.h"

#include "combat/weapons/IWeaponSwitcher.h"
#include "core/messages/Message.h"
#include "core/services/ExtensionsBase.h"
#include "core/services/OptionalServices.h"
#include "core/values/Clamper.h"
#include "data/stats/ISettingsContainer.h"
#include "data/stats/SettingName.h"
#include "engine/maths/Ray.h"
#include "engine/objects/Type.h"
#include "engine/physics/Body.h"
#include "engine/scene/SceneObject.h"
#include "online/sync/ISync.h"
#include "units/animation/IAnimatorHandler.h"
#include "world/flow/IGameManager.h"
#include "world/input/Axis.h"
#include "world/input/ButtonKey.h"
#include "world/input/ButtonMode.h"

namespace Morvik {

namespace {

// Measured on the forward axis alone, so going sideways or backwards doesn't start a sprint.
constexpr float leastSprintStick = 0.1f;

}  // namespace

void SimpleController::WhenStarted() {
  // Until the first Aiming message the body is held to the rotation it started with.
  requiredRotation_ = transform->Rotation();
  rigidbody_ = object->Get<engine::Body>();
  if (auto* handler = object->Get<IAnimatorHandler>()) {
    handler->SetSender(this);
    AddSubscriber(handler);
  }
  for (StaticType source : {StaticType::MainCamera, StaticType::Input}) {
    (isMine ? ExtensionsBase::AddSubscriber : ExtensionsBase::RemoveSubscriber)(source, this);
  }
  SetCurrentState(SpeedState::Run);
}

void SimpleController::WhenDestroyed() {
  // Done whatever isMine says, since SetIsMine may have changed it after the start.
  ExtensionsBase::RemoveSubscriber(StaticType::Input, this);
  ExtensionsBase::RemoveSubscriber(StaticType::MainCamera, this);
}

void SimpleController::SetIsMine(bool mine) {
  isMine = mine;
  if (mine) {
    if (IGameManager* game = OptionalServices::GameManager()) game->SetCurrent(this);
  } else if (auto* sync = object->Get<ISync>()) {
    // A unit that isn't the player's own listens to the sync component beside it, and its messages
    // go through the same Reaction.
    sync->AddSubscriber(this);
  }
}

IWeaponSwitcher* SimpleController::WeaponSwitcher() { return object->Get<IWeaponSwitcher>(); }

void SimpleController::SetCurrentState(SpeedState state) {
  // A repeated state sends no second SpeedChanged.
  if (state == currentState_) return;
  currentState_ = state;
  Event(Message::SpeedChanged, {state, Speed()});
  SetSpeed(GetSpeed());
}

// One stat holds all three speeds: with a minimum of 2, a current value of 4 and a maximum of 6,
// it walks at 2, runs at 4 and sprints at 6.
float SimpleController::GetSpeed() {
  if (currentState_ == SpeedState::Idle || !SettingsContainer()) return 0;
  const Clamper* stat = SettingsContainer()->GetSetting(SettingName::Speed);
  if (currentState_ == SpeedState::Walk) return stat->min;
  return currentState_ == SpeedState::Sprint ? stat->max : stat->current;
}

void SimpleController::Reaction(Message message, const Params& parameters) {
  if (message == Message::Button) {
    Event(message, parameters);
    OnButton(parameters.Get<ButtonKey>(), parameters.Get<ButtonMode>());
  } else if (message == Message::Axis) {
    Event(message, parameters);
    if (parameters.Get<Axis>() == Axis::Vertical) OnForward(parameters.Get<float>());
    if (parameters.Get<Axis>() == Axis::Horizontal) axis.x = parameters.Get<float>();
  } else if (message == Message::Destroy || message == Message::Respawn) {
    // Messages must still arrive while it is disabled, or Respawn could not switch it on again.
    Component::SetEnabled(message == Message::Respawn);
  } else if (message == Message::Aiming) {
    const engine::Vector3 direction = parameters.Get<engine::Ray>().direction.Scaled({1, 0, 1});
    // Looking straight up or down leaves nothing after flattening; the last rotation then stays.
    if (direction != engine::Vector3::Zero()) requiredRotation_ = engine::Quaternion::LookRotation(direction);
  }
}

void SimpleController::OnButton(ButtonKey key, ButtonMode mode) {
  const bool sprints = currentState_ == SpeedState::Sprint;
  if (key == ButtonKey::Walk && mode == ButtonMode::Down && !sprints) {
    SetCurrentState(currentState_ == SpeedState::Walk ? SpeedState::Run : SpeedState::Walk);
  } else if (key == ButtonKey::Sprint && mode == ButtonMode::Down) {
    // Remembered even if the stick is at rest, so that OnForward can begin the sprint later.
    sprinted_ = true;
    // A key and a button on the screen may both be pressed: a sprint must not return to a sprint.
    if (!sprints) lastState_ = currentState_;
    if (axis.z > leastSprintStick) SetCurrentState(SpeedState::Sprint);
  } else if (key == ButtonKey::Sprint && mode == ButtonMode::Up) {
    sprinted_ = false;
    SetCurrentState(lastState_);
  }
}

// With the button pressed while walking, a stick at 0.5 starts the sprint and one at 0.05 returns
// to the walk; sprinted_ stays set, so pushing forward again resumes the sprint.
void SimpleController::OnForward(float value) {
  axis.z = value;
  if (value >= leastSprintStick) {
    if (sprinted_) SetCurrentState(SpeedState::Sprint);
  } else if (currentState_ == SpeedState::Sprint) {
    SetCurrentState(lastState_);
  }
}

void SimpleController::EachStep() {
  constexpr float backwards = 0.8f;
  if (!rigidbody_) return;
  const engine::Vector3 stick = axis.Normalized();
  engine::Vector3 direction = transform->DirectionToWorld(stick);
  // Nobody sprints sideways: he turns that way.
  if (currentState_ == SpeedState::Sprint && stick != engine::Vector3::Zero()) {
    // A stick straight ahead gives the same heading back, a sideways one turns it, and the next
    // Aiming message replaces it.
    requiredRotation_ = engine::Quaternion::LookRotation(requiredRotation_ * stick);
    // It runs where the body faces now, so its path bends while it turns.
    direction = transform->Forward();
  }
  // Any backward part of the stick slows the whole movement: a speed of 5 becomes 4.
  rigidbody_->SetVelocity(direction * Speed() * (axis.z < 0 ? backwards : 1));
  rigidbody_->TurnTo(requiredRotation_);
}

ENGINE_TYPE(SimpleController)

}  // namespace Morvik
