/*
 * Reports to the game when the driver touches a thing of the extra task, and makes the thing
 * vanish unless it is to stay. Init finds the game and the current challenge and arms the thing
 * again. A touch then runs through the effect, the bonus and the hiding, in this order. Two
 * running routines and one flag keep several colliders from counting as several touches.
 */
#include "projects/traffic/launch/stages/AdditionalTasksController.h"

#include "core/messages/Message.h"
#include "core/services/ExtensionsBase.h"
#include "core/services/OptionalServices.h"
#include "engine/objects/Type.h"
#include "engine/physics/Collider.h"
#include "media/effects/IEffects.h"
#include "projects/traffic/data/launch/DataChallengeVelkarro.h"
#include "projects/traffic/launch/InMask.h"
#include "projects/traffic/launch/run/GameControllerVelkarro.h"
#include "projects/traffic/pursuit/VehiclePursuit.h"

namespace Morvik {

// Only subscribes. Until Init has run, by a message or by whoever made the thing, no challenge is
// known and a touch earns no bonus.
void AdditionalTasksController::WhenStarted() { ExtensionsBase::AddSubscriber(StaticType::UI, this); }

void AdditionalTasksController::Reaction(Message message, const Params&) {
  if (message == Message::ToHangar || message == Message::ProfileLoaded) Init();
}

void AdditionalTasksController::Init() {
  // Brings back a thing that Hide has switched off.
  object->SetActive(true);
  isTrigger_ = false;
  gameController_ = OptionalServices::ByKey<GameControllerVelkarro>(StaticType::GameManager);
  auto* challenges = ExtensionsBase::GetDatas<DataChallengesVelkarro>(ReferenceType::Scenes);
  currentLevel_ = challenges ? challenges->CurrentLevel() : nullptr;
}

bool AdditionalTasksController::IsAskedFor() const {
  return currentLevel_ && currentLevel_->AdditionalTask &&
         currentLevel_->AdditionalTask->Id() == additionalTaskId;
}

void AdditionalTasksController::WhenTriggerEntered(engine::Collider* other) {
  // Between the first touch and the end of the frame the thing is still active, so further
  // colliders are turned away here.
  if (!InMask(mask, other->object) || hiding_.IsRunning()) return;
  // The car that the last attempt has left here still waits to be put back.
  if (gameController_ && gameController_->currentUnit && !gameController_->currentUnit->InputOn) return;
  if (!effect_.IsRunning()) Start(PlayDestroyEffect(), &effect_);
  // The flag is exchanged last, so only a touch that can earn the bonus sets it. A second limb
  // finds it set and earns nothing.
  if (IsAskedFor() && gameController_ && !std::exchange(isTrigger_, true))
    gameController_->GetAdditionalBonus(this, other->transform->Position());
  // This holds for things of other tasks too: they vanish without a bonus.
  if (!isActive) Start(Hide(), &hiding_);
}

void AdditionalTasksController::WhenTriggerLeft(engine::Collider* other) {
  if (InMask(mask, other->object) && IsAskedFor()) isTrigger_ = false;
}

// When the one who touches it has heard of it too.
Routine AdditionalTasksController::Hide() {
  co_await engine::FrameEnd();
  object->SetActive(false);
}

// Once for all limbs that touch it together.
Routine AdditionalTasksController::PlayDestroyEffect() {
  if (destroyEffectId >= 0)
    Effects()->Play(destroyEffectId, transform->Position(), engine::Quaternion::Identity());
  // Nothing follows the wait, but it keeps effect_ running, and for that half second no second
  // effect starts.
  co_await engine::Seconds(0.5f);
}

void AdditionalTasksController::Describe(engine::Type& type) {
  type.Field("additionalTaskId", &AdditionalTasksController::additionalTaskId);
  type.Field("isActive", &AdditionalTasksController::isActive);
  type.Field("destroyEffectId", &AdditionalTasksController::destroyEffectId);
  type.Field("mask", &AdditionalTasksController::mask);
}
ENGINE_TYPE(AdditionalTasksController)

}  // namespace Morvik
