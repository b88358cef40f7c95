/*
 * Gathers the spawn places directly below a group's object when it is created, and names the
 * described fields of both groups.
 */
#include "units/spawning/SpawnGroups.h"

#include "engine/objects/Type.h"
#include "engine/scene/SceneObject.h"
#include "units/spawning/Spawn.h"
#include "units/spawning/SpawnObject.h"

namespace Morvik {

void SpawnMobs::WhenCreated() {
  spawnPoints.clear();
  // The list was emptied first, so a place can't be in it twice; children without a Spawn are
  // passed over.
  for (engine::Transform* child : transform->Children()) {
    if (Spawn* point = child->object->Get<Spawn>()) spawnPoints.push_back(point);
  }
}

void SpawnMobs::Describe(engine::Type& type) { type.Field("totalSpawns", &SpawnMobs::totalSpawns); }
ENGINE_TYPE(SpawnMobs)

void SpawnBosses::Describe(engine::Type& type) {
  type.Field("spawnObjects", &SpawnBosses::spawnObjects);
  type.Field("totalSpawns", &SpawnBosses::totalSpawns);
}
ENGINE_TYPE(SpawnBosses)

}  // namespace Morvik
