/*
 * Switches the boss on when a collider tagged Player enters the trigger, or when ActivateBoos is
 * called directly.
 */
#include "combat/quests/StageFinishController.h"

#include "engine/objects/Type.h"
#include "engine/physics/Collider3D.h"
#include "engine/scene/SceneObject.h"

namespace Morvik {

void StageFinishController::WhenTriggerEntered(engine::Collider* other) {
  // Three-dimensional colliders are turned away before the tag is looked at, even if they are the
  // player's.
  if (!As<engine::Collider3D>(other) && other->object->tag == "Player") ActivateBoos();
}

void StageFinishController::ActivateBoos() {
  if (boss) boss->SetActive(true);
}

void StageFinishController::Describe(engine::Type& type) {
  using Self = StageFinishController;
  type.Field("boss", &Self::boss);
  type.Method("ActivateBoos", &Self::ActivateBoos);
}
ENGINE_TYPE(StageFinishController)

}  // namespace Morvik
