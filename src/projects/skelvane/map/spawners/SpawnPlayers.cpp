/*
 * Rebuilds the list of player spawn points from the direct children at creation, replacing
 * whatever it held; deeper descendants and children without a SpawnSkelvane are passed over.
 */
#include "projects/skelvane/map/spawners/SpawnPlayers.h"

#include "engine/objects/Type.h"
#include "engine/scene/SceneObject.h"
#include "projects/skelvane/map/spawners/SpawnSkelvane.h"

namespace Morvik {

void SpawnPlayers::WhenCreated() {
  spawnPoints.clear();
  for (engine::Transform* child : transform->Children()) {
    if (auto* point = child->object->Get<SpawnSkelvane>()) spawnPoints.push_back(point);
  }
}

void SpawnPlayers::Describe(engine::Type& type) { type.Field("totalSpawns", &SpawnPlayers::totalSpawns); }
ENGINE_TYPE(SpawnPlayers)

}  // namespace Morvik
