/*
 * Drives a ship's body from the stick. Reaction gathers the two axes one message at a time, and
 * each physics step reads them together with the stats for speed, acceleration and turning.
 * Without stick, body or stats a step does nothing, and the ship is left to its physics.
 */
#include "units/controllers/ShipController.h"

#include "core/messages/Message.h"
#include "core/services/ExtensionsBase.h"
#include "core/services/OptionalServices.h"
#include "core/values/Clamper.h"
#include "data/stats/ISettingsContainer.h"
#include "data/stats/SettingName.h"
#include "engine/maths/Maths.h"
#include "engine/objects/Type.h"
#include "engine/physics/Body.h"
#include "engine/scene/SceneObject.h"
#include "world/flow/IGameManager.h"
#include "world/input/Axis.h"

namespace Morvik {

// Reads isMine once to join or leave the input, so SetIsMine has to come before the start.
void ShipController::WhenStarted() {
  rigidbody_ = object->Get<engine::Body>();
  (isMine ? ExtensionsBase::AddSubscriber : ExtensionsBase::RemoveSubscriber)(StaticType::Input, this);
}

void ShipController::SetIsMine(bool mine) {
  isMine = mine;
  IGameManager* game = OptionalServices::GameManager();
  if (mine && game) game->SetCurrent(this);
}

void ShipController::Reaction(Message message, const Params& parameters) {
  if (message != Message::Axis) return;
  if (parameters.Get<Axis>() == Axis::Vertical) axis.z = parameters.Get<float>();
  if (parameters.Get<Axis>() == Axis::Horizontal) axis.x = parameters.Get<float>();
}

void ShipController::EachStep() {
  constexpr float steerageWay = 2;  // metres a second
  if (axis == engine::Vector3::Zero() || !rigidbody_ || !SettingsContainer()) return;
  const auto stat = [&](SettingName name) { return SettingsContainer()->GetSetting(name)->current; };
  const float speed = rigidbody_->Velocity().Length();
  if (speed > steerageWay) {
    // Steps of 0.02 s with a RotationSpeed of 2 turn it by 0.04 of the remaining angle each.
    const float share = engine::Client::Current().clock.StepLength() * stat(SettingName::RotationSpeed);
    rigidbody_->TurnTo(
        engine::Maths::Slerp(rigidbody_->Rotation(), engine::Quaternion::LookRotation(axis), share));
  }
  // The limit only ends the push; it doesn't brake a ship that is already faster.
  if (speed < stat(SettingName::Speed))
    rigidbody_->Push(transform->Forward() * stat(SettingName::Accelerate));
}

ENGINE_TYPE(ShipController)

}  // namespace Morvik
