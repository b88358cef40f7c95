#include "combat/weapons/ModelWeapon.h"

#include "engine/animation/Animator.h"
#include "engine/objects/Type.h"
#include "engine/scene/SceneObject.h"
#include "engine/scene/Scenes.h"

namespace Morvik {

engine::Animator* ModelWeapon::Animator() {
  if (!animator_) animator_ = object->Get<engine::Animator>();
  return animator_;
}

// In the middle of a reload its parts are in somebody's hands, where they would stay.
void ModelWeapon::WhenDestroyed() {
  if (!modulesController) return;
  for (Module* module : modulesController->modules) {
    engine::Transform* part = module ? module->CurrentTransform() : nullptr;
    if (part && !part->object->IsDestroyed() && !part->IsBelow(transform))
      engine::Scenes::Destroy(part->object);
  }
}

void ModelWeapon::Describe(engine::Type& type) {
  type.Field("weaponClass", &ModelWeapon::weaponClass);
  type.Field("modulesController", &ModelWeapon::modulesController);
}
ENGINE_TYPE(ModelWeapon)

}  // namespace Morvik
