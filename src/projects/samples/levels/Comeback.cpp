/*
 * Takes a unit through death and back: its OnDeath starts a routine that sends Destroy, waits,
 * restores the unit and sends Respawn.
 */
#include "projects/samples/levels/Comeback.h"

#include "engine/objects/Type.h"
#include "engine/scene/SceneObject.h"
#include "units/controllers/IPerformer.h"
#include "units/controllers/IUnitController.h"
#include "units/controllers/UnitControllerBase.h"
#include "world/cameras/FirstPersonCamera.h"

namespace Morvik::Samples {

void Comeback::WhenStarted() {
  auto* unit = object->Get<UnitControllerBase>();
  if (!unit) return;
  // Read once and copied into the handler, so every death leads back to the same spot.
  const engine::Vector3 start = transform->Position();
  unit->OnDeath().Add(
      this, [this, unit, start](IUnitController*, IPerformer*) { Start(LieAndReturn(unit, start)); });
}

Routine Comeback::LieAndReturn(Link<UnitControllerBase> unit, engine::Vector3 start) {
  Tell(Message::Destroy);
  co_await Seconds(2);
  // Place and Dead are set first, so whoever handles Respawn finds a living unit at its start.
  transform->SetPosition(start);
  unit->Dead = false;
  Tell(Message::Respawn);
}

void Comeback::Tell(Message message) {
  object->Get<UnitControllerBase>()->Reaction(message, {});
  if (auto* camera = object->GetBelow<FirstPersonCamera>()) camera->Reaction(message, {});
}

ENGINE_TYPE(Comeback)

}  // namespace Morvik::Samples
