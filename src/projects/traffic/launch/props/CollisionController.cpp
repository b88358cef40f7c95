/*
 * Lets a prop answer hits and triggers from objects in its mask. Each contact may switch the
 * camera, reports a bonus and tells the game manager where it happened; a hit also knocks a fixed
 * body loose and can change the material after a delay. Start, restoring and the container come
 * from the base class.
 */
#include "projects/traffic/launch/props/CollisionController.h"

#include "core/messages/Message.h"
#include "core/services/ExtensionsBase.h"
#include "core/services/OptionalServices.h"
#include "engine/objects/Type.h"
#include "engine/physics/Body.h"
#include "engine/physics/Collider3D.h"
#include "engine/physics/Collision.h"
#include "engine/physics/PhysicsMaterial.h"
#include "projects/traffic/launch/InMask.h"
#include "projects/traffic/launch/run/GameControllerVelkarro.h"

namespace Morvik {

void CollisionController::AfterStart() {
  // This comes before the base, whose Init may open the way to hits. If the manager is not there
  // yet, Reaction fetches it later.
  gameManager_ = OptionalServices::ByKey<GameControllerVelkarro>(StaticType::GameManager);
  BehaviourRestorable::AfterStart();
}

void CollisionController::Reaction(Message message, const Params& parameters) {
  // Without the base the prop would miss a container that comes late.
  BehaviourRestorable::Reaction(message, parameters);
  if (message == Message::StaticInicialized && parameters.Get<StaticType>() == StaticType::GameManager)
    gameManager_ = OptionalServices::ByKey<GameControllerVelkarro>(StaticType::GameManager);
}

void CollisionController::Revive() {
  BehaviourRestorable::Revive();
  // A change that is still waiting would otherwise spoil the material just put back.
  change_.Stop();
}

void CollisionController::SwitchCamera() const {
  if (changeCamState) ExtensionsBase::Reaction(StaticType::UI, Message::SwitchCamera, {state});
}

void CollisionController::WhenCollisionBegan(const engine::Collision& collision) {
  if (!InMask(mask, collision.collider->object)) return;
  SwitchCamera();
  // Props stand fixed until the first hit. The body has to be loose before the push can move it,
  // and a hit at 20 metres a second gives it 2.
  if (rig && rig->IsKinematic()) {
    rig->SetKinematic(false);
    rig->useGravity = true;
    rig->Push(collision.velocity * 0.1f, engine::PushMode::VelocityChange);
  }
  if (!change_.IsRunning()) OnMaterialChange();
  // Hits during the delay do not start it again.
  if (changeMatOnCollision && coll_ && !change_.IsRunning()) Start(ChangeMaterial(), &change_);
  GetBonus(collision.point);
  if (gameManager_) gameManager_->SetContext(collision.point);
}

Routine CollisionController::ChangeMaterial() {
  co_await engine::Seconds(timeOffset);
  OnMaterialChange();
  coll_->SetMaterial(changeMatOnCollision);
}

void CollisionController::WhenTriggerEntered(engine::Collider* other) {
  if (!InMask(mask, other->object)) return;
  SwitchCamera();
  GetBonus(other->transform->Position());
  if (gameManager_) gameManager_->SetContext(other->transform->Position());
}

bool CollisionController::GetBonus(const engine::Vector3& position) {
  if (!gameManager_) return false;
  // These two get the place instead of the bonus, and at each contact, so that the manager can
  // compare.
  if (type == BonusType::GetHeightIfMax || type == BonusType::GetLengthIfMax) {
    gameManager_->GetBonus(this, type, win, position);
    return true;
  }
  const bool isGivenOnce = type == BonusType::AddPoints || type == BonusType::IncreaseMultiplier;
  // Only the types given once use up active: the first hit turns it off and pays, the second
  // returns false. Without a manager the method has already returned, so the bonus is not lost.
  if (isGivenOnce && !std::exchange(active, false)) return false;
  gameManager_->GetBonus(this, type, win, bonus);
  return true;
}

void CollisionController::Describe(engine::Type& type) {
  type.Field("type", &CollisionController::type);
  type.Field("bonus", &CollisionController::bonus);
  type.Field("win", &CollisionController::win);
  type.Field("mask", &CollisionController::mask);
  type.Field("timeOffset", &CollisionController::timeOffset);
  type.Field("changeCamState", &CollisionController::changeCamState);
  type.Field("state", &CollisionController::state);
}
ENGINE_TYPE(CollisionController)

}  // namespace Morvik
