/*
 * Turns a touch, by trigger or by collision, into progress along the stage. Both physics callbacks
 * end in OnTouched, which may kill an enemy and otherwise goes on for the player alone.
 * StageController hands itself over through SetStageController when it gathers the points; without
 * it a touch still shows the effect and marks the point, but no checkpoint reaches the player.
 */
#include "projects/hero/world/StageCheckPoint.h"

#include "core/helpers/ExtensionMethods.h"
#include "engine/objects/Type.h"
#include "engine/physics/Collider.h"
#include "engine/scene/SceneObject.h"
#include "projects/hero/data/stages/DataStageHero.h"
#include "projects/hero/enemies/IEnemyHero.h"
#include "projects/hero/player/PlayerHero.h"
#include "projects/hero/world/StageController.h"
#include "projects/hero/world/Tags.h"

namespace Morvik {

void StageCheckPoint::SetStageController(Morvik::StageController* controller) {
  stageController_ = controller;
}

StageCheckPoint* StageCheckPoint::NextCheckPoint() const {
  // The order serves as an index because the controller's list leaves out the start. The start
  // (-1) asks for index 0; the last of three (order 2) asks for 3 and is clamped back to itself.
  return stageController_->GetPoint(static_cast<int32_t>(order + 1));
}

void StageCheckPoint::WhenTriggerEntered(engine::Collider* other) { OnTouched(other->object); }

void StageCheckPoint::WhenCollisionBegan(const engine::Collision& collision) {
  OnTouched(collision.collider->object);
}

void StageCheckPoint::OnTouched(engine::SceneObject* other) {
  if (killEnemy && other->tag == Tags::ENEMY_TAG) {
    if (auto* enemy = other->GetAbove<IEnemyHero>()) enemy->Kill();
  }
  if (other->tag != Tags::PLAYER_TAG) return;
  // A body that falls on past it has reached nothing.
  if (stageController_ && stageController_->Player() && stageController_->Player()->IsDead()) return;
  ExtensionMethods::SafeSetGOstate(effectorGO, true);
  if (stageController_) {
    // In the later stages he comes back a little further on.
    constexpr int64_t firstGenerousStage = 2;
    DataStagesHero* stages = stageController_->Stages();
    DataStageHero* stage = stages ? stages->Current() : nullptr;
    // A stage of order 1 gives this point, one of order 2 the next. With no current stage it is
    // this point too.
    const bool isGenerous = stage && stage->Reference() && stage->Reference()->order >= firstGenerousStage;
    stageController_->ActivatePoint(isGenerous ? NextCheckPoint() : this);
  }
  // Marked even when the player was given the next point instead of this one.
  activated_ = true;
}

void StageCheckPoint::Describe(engine::Type& type) {
  type.Field("order", &StageCheckPoint::order);
  type.Field("effectorGO", &StageCheckPoint::effectorGO);
  type.Field("killEnemy", &StageCheckPoint::killEnemy);
}
ENGINE_TYPE(StageCheckPoint)

}  // namespace Morvik
