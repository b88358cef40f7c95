#include "units/spawning/SpawnGroups.h"

#include "engine/objects/Type.h"
#include "engine/scene/SceneObject.h"
#include "projects/skelvane/SpawnSkelvane.h"
#include "units/spawning/SpawnObject.h"

namespace Morvik {

namespace {

template <class Point>
std::vector<Ref<Spawn>> PointsAmongChildren(engine::Transform* parent) {
  std::vector<Ref<Spawn>> points;
  for (engine::Transform* child : parent->Children()) {
    if (Point* point = child->object->Get<Point>()) points.push_back(point);
  }
  return points;
}

}  // namespace

void SpawnMobs::WhenCreated() { spawnPoints = PointsAmongChildren<Spawn>(transform); }

void SpawnMobs::Describe(engine::Type& type) { type.Field("totalSpawns", &SpawnMobs::totalSpawns); }
ENGINE_TYPE(SpawnMobs)

void SpawnPlayers::WhenCreated() { spawnPoints = PointsAmongChildren<SpawnSkelvane>(transform); }

void SpawnPlayers::Describe(engine::Type& type) { type.Field("totalSpawns", &SpawnPlayers::totalSpawns); }
ENGINE_TYPE(SpawnPlayers)

void SpawnBosses::Describe(engine::Type& type) {
  type.Field("spawnObjects", &SpawnBosses::spawnObjects);
  type.Field("totalSpawns", &SpawnBosses::totalSpawns);
}
ENGINE_TYPE(SpawnBosses)

}  // namespace Morvik
