/*
 * Keeps a spawn place registered with the respawn controller from its start until its destruction;
 * while there is no controller, either step is skipped.
 */
#include "units/spawning/Spawn.h"

#include "core/services/OptionalServices.h"
#include "engine/objects/Type.h"
#include "engine/scene/SceneObject.h"
#include "units/spawning/IRespawnController.h"

namespace Morvik {

// A copy, so moving the object later leaves the noted position as it was.
void Spawn::WhenCreated() { position = transform->Position(); }

void Spawn::WhenStarted() {
  if (auto* points = OptionalServices::RespawnController()) points->Register(this);
}

void Spawn::WhenDestroyed() {
  if (auto* points = OptionalServices::RespawnController()) points->UnRegister(this);
}

void Spawn::Describe(engine::Type& type) {
  type.Field("team", &Spawn::team);
  type.Field("spawnType", &Spawn::spawnType);
  type.Field("exclude", &Spawn::exclude);
  type.Field("spawnPointType", &Spawn::spawnPointType);
  type.Field("customPrefab", &Spawn::customPrefab);
}
ENGINE_TYPE(Spawn)

}  // namespace Morvik
