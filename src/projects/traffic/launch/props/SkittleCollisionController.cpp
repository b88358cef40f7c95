/*
 * Scores a skittle when it leaves its trigger, not when it is hit. A hit by something in the mask
 * just turns the camera and places the label. Standing up enters the skittle in the game's list of
 * bonus objects, and falling takes it out, which may pay the strike or spare bonus.
 */
#include "projects/traffic/launch/props/SkittleCollisionController.h"

#include "core/messages/Message.h"
#include "core/services/ExtensionsBase.h"
#include "engine/objects/Type.h"
#include "engine/physics/Collision.h"
#include "projects/traffic/launch/InMask.h"
#include "projects/traffic/launch/run/GameControllerVelkarro.h"
#include "projects/traffic/launch/stages/StageLogic.h"

namespace Morvik {

void SkittleCollisionController::Init() {
  if (!stage) stage = object->GetAbove<StageLogic>();
  // StandUp comes last, since it needs both the stage found above and gameManager_.
  CollisionController::Init();
  StandUp();
}

void SkittleCollisionController::RestoreData() {
  CollisionController::RestoreData();
  StandUp();
}

void SkittleCollisionController::StandUp() {
  if (gameManager_ && stage && stage == gameManager_->CurrentStage()) gameManager_->AddBonusObject(object);
}

void SkittleCollisionController::WhenCollisionBegan(const engine::Collision& collision) {
  if (!InMask(mask, collision.collider->object)) return;
  SwitchCamera();
  ExtensionsBase::Reaction(StaticType::UI, Message::SwitchCamera, {CamState::Perspective});
  if (gameManager_) gameManager_->SetContext(collision.point);
}

// A skittle that is put back leaves the place of another one on which it lay; that doesn't count.
void SkittleCollisionController::WhenTriggerLeft(engine::Collider*) {
  if (!gameManager_ || !stage || stage != gameManager_->CurrentStage() || !HasMoved()) return;
  // GetBonus comes first and lets a skittle through once, so one that rolls out of its trigger
  // again isn't taken off twice.
  if (GetBonus(transform->Position())) gameManager_->RemoveBonusObject(object, strikeBonus, spareBonus);
}

void SkittleCollisionController::Describe(engine::Type& type) {
  type.Field("strikeBonus", &SkittleCollisionController::strikeBonus);
  type.Field("spareBonus", &SkittleCollisionController::spareBonus);
  type.Field("stage", &SkittleCollisionController::stage);
}
ENGINE_TYPE(SkittleCollisionController)

}  // namespace Morvik
