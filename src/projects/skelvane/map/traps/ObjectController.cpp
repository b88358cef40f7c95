/*
 * Ties something left on the map to its owner and to a timer. SetTime starts a wait, at whose end
 * the listeners of OnExpire get the object; nothing is removed here. When a collider tagged
 * "Player" enters the trigger, its unit is told the type of the object, and a collider without a
 * unit is ignored.
 */
#include "projects/skelvane/map/traps/ObjectController.h"

#include "engine/graphics/renderers/ParticleSystem.h"
#include "engine/objects/Type.h"
#include "engine/physics/Collider.h"
#include "engine/scene/SceneObject.h"
#include "projects/skelvane/map/MapUnits.h"
#include "units/controllers/IUnitController.h"

namespace Morvik {

engine::ParticleSystem* ObjectController::Effect() const { return effect; }

IUnitController* ObjectController::Owner() const { return owner; }

void ObjectController::SetOwner(IUnitController* unit) { owner = unit; }

void ObjectController::SetTime(float seconds) {
  time = seconds;
  Start(Expire());
}

Routine ObjectController::Expire() {
  co_await Seconds(time);
  OnExpire(this);
}

void ObjectController::WhenTriggerEntered(engine::Collider* other) {
  if (other->object->tag != "Player") return;
  if (IUnitController* unit = MapUnits::UnitOf(other)) unit->EffectCollision(type);
}

void ObjectController::Describe(engine::Type& type) {
  type.Field("effect", &ObjectController::effect);
  type.Field("type", &ObjectController::type);
}
ENGINE_TYPE(ObjectController)

}  // namespace Morvik
