/*
 * Moves a walking unit. Messages set the stick and the jump state, and EachStep turns both into
 * motion of the character; a bot's brain is run from Upd. Sitting switches the character between
 * two heights. Without a character and a direction, neither the brain nor the motion runs.
 */
#include "units/controllers/FPController.h"

#include <algorithm>

#include "combat/health/IHitPointsSystem.h"
#include "combat/weapons/IWeaponBehaviour.h"
#include "core/messages/Message.h"
#include "core/services/ExtensionsBase.h"
#include "engine/objects/Type.h"
#include "engine/physics/CharacterController.h"
#include "engine/physics/Physics.h"
#include "engine/scene/SceneObject.h"
#include "online/sync/INetPlayer.h"
#include "online/sync/ISync.h"
#include "units/bots/IAI.h"
#include "units/models/ModelSwitcher.h"
#include "world/input/AxisValues.h"
#include "world/input/ButtonKey.h"
#include "world/input/ButtonMode.h"

namespace Morvik {

void FPController::WhenCreated() {
  PController::WhenCreated();
  if (auto* switcher = object->Get<ModelSwitcher>()) switcher->AddSubscriber(this);
}

void FPController::WhenStarted() {
  PController::WhenStarted();
  if (!character) return engine::Log::Error("SET rigidbody!!!", this);
  if (!direction) return engine::Log::Error("SET direction!!!", this);
  // Only the unit of this client goes on to take control and listen to its hit points.
  if (!IsMine()) return;
  SetControlled(true);
  if (auto* hitPoints = As<ISender>(object->Get<IHitPointsSystem>())) hitPoints->AddSubscriber(this);
}

void FPController::Upd(float) {
  if (character && direction && AI()) AI()->Update();
}

void FPController::EachStep() {
  if (!character || !direction) return;
  const float step = engine::Client::Current().clock.StepLength();
  engine::Client::Current().Of<engine::Physics>().SmoothMove(character->transform);
  Move(step);
  Jump(step);
}

void FPController::CalculateMovement() {
  // Normalizing keeps diagonals from being faster: 1 and 1 become about 0.71 each. Dropping y
  // afterwards keeps a tilted direction from driving the unit up or into the floor.
  movement = direction->DirectionToWorld(axis.Normalized() * Speed()).Scaled({1, 0, 1});
}

void FPController::Move(float deltaTime) {
  CalculateMovement();
  character->SimpleMove(movement * deltaTime, deltaTime);
}

// A jump goes from Start to Air to Land. Start lasts until the character has really left the
// ground; otherwise the ground it still touches in the first step would count as a landing.
void FPController::Jump(float deltaTime) {
  if (jumpState == JumpState::Air && character->IsGrounded()) jumpState = JumpState::Land;
  if (jumpState == JumpState::Land) return;
  character->Move({0, jump * deltaTime, 0});
  if (jumpState == JumpState::Start && !character->IsGrounded()) jumpState = JumpState::Air;
}

// Only Respawn and Destroy reach PController, so another message that the base should see needs a
// case of its own here.
void FPController::Reaction(Message message, const Params& parameters) {
  switch (message) {
    case Message::Button:
      if (parameters.Get<ButtonMode>() == ButtonMode::Down) OnButtonDown(parameters.Get<ButtonKey>());
      return;
    case Message::Axis:
      if (const AxisValues* axes = parameters.Get<AxisValues>())
        SetAxis(axes->Of(Axis::Horizontal), axes->Of(Axis::Vertical));
      return;
    case Message::Respawn:
      // Stands up without asking for room, unlike the Sit button.
      if (IsCrouching()) character->SetHeight(upright);
      return PController::Reaction(message, parameters);
    case Message::Destroy:
      return PController::Reaction(message, parameters);
    case Message::ModelInstantiated:
      return OnModelInstantiated();
    default:
      return;
  }
}

// An exact comparison, which relies on the height being set from crouched itself and not from a
// computed value.
bool FPController::IsCrouching() const { return character && character->Height() == crouched; }

// Else it would be pushed through the floor.
bool FPController::HasRoomToStand() const {
  // A little narrower than the character, so that a wall it merely touches doesn't count as a
  // ceiling.
  const float radius = character->Radius() * 0.9f;
  const engine::Vector3 middle = character->transform->PointToWorld(character->Center());
  // Ends the sphere's top at standing height. Say upright is 1.8, crouched 0.9 and the radius
  // 0.27: from a middle at 0.45 it travels 1.08, and 0.45 + 1.08 + 0.27 is 1.8.
  const float way = upright - crouched / 2 - radius;
  // The cast may hit the character's own collider, which is no obstacle. No hits at all also mean
  // room.
  return std::ranges::all_of(engine::Physics::CastSphere({middle, engine::Vector3::Up()}, radius, way,
                                                         engine::Layers::Usual(), false),
                             [&](const engine::RayHit& hit) { return hit.collider == character.Get(); });
}

void FPController::OnButtonDown(ButtonKey key) {
  // Sitting down is possible anywhere; getting up needs room, and without it the press has no
  // effect.
  if (key == ButtonKey::Sit && character && (!IsCrouching() || HasRoomToStand()))
    character->SetHeight(IsCrouching() ? upright : crouched);
  // Only notes the wish; the next EachStep does the lifting.
  if (key == ButtonKey::Jump) jumpState = JumpState::Start;
}

void FPController::OnModelInstantiated() {
  engine::Log::Warning("type == Message.ModelInstantiated", this);
  // Stays null for units of others, so that input on this client doesn't reach their weapons.
  IWeaponBehaviour* weapon = IsMine() ? object->GetBelow<IWeaponBehaviour>() : nullptr;
  if (!weapon) return;
  ExtensionsBase::AddSubscriber(StaticType::Input, weapon);
  ExtensionsBase::AddSubscriber(StaticType::UI, weapon);
  if (ISync* sync = NetPlayer() ? NetPlayer()->Sync() : nullptr) weapon->SetPerformerId(sync->ViewID());
}

void FPController::Describe(engine::Type& type) {
  type.Field("jump", &FPController::jump);
  type.Field("character", &FPController::character);
  type.Field("direction", &FPController::direction);
}
ENGINE_TYPE(FPController)

}  // namespace Morvik
