/*
 * Moves a weapon's part between its home and a hand by changing its parent, and lists the fields
 * that can be authored.
 */
#include "combat/weapons/Module.h"

#include "engine/objects/Type.h"
#include "engine/physics/Body.h"
#include "engine/scene/SceneObject.h"
#include "engine/scene/Scenes.h"

namespace Morvik {

engine::Transform* Module::CurrentTransform() { return currentTransform; }

engine::Transform* Module::HandPointPattern() { return handPointPattern; }

void Module::PutIntoPoint(engine::Transform* target) {
  if (!target) target = point;
  if (!target || !currentTransform) return;
  // A falling part has a body; it must be gone before the part is attached, or physics would go on
  // moving it.
  if (auto* body = currentTransform->object->Get<engine::Body>()) engine::Scenes::DestroyNow(body);
  currentTransform->SetParent(target, false);
  // Puts the part exactly on its new parent; its scale isn't set here.
  currentTransform->SetLocalPosition({});
  currentTransform->SetLocalEulerAngles({});
}

void Module::Describe(engine::Type& type) {
  type.Field("name", &Module::name);
  type.Field("slot", &Module::slot);
  type.Field("point", &Module::point);
  type.Field("currentTransform", &Module::currentTransform);
  type.Field("movePointToModule", &Module::movePointToModule);
  type.Field("handPointPattern", &Module::handPointPattern);
}
ENGINE_TYPE(Module)

}  // namespace Morvik
