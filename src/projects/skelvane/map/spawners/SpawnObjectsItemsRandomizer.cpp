/*
 * Sets how many things the item spawners below it place. The master draws on creation, because the
 * spawners read their counts when they start; a client that stands in for the master calls Draw
 * later.
 */
#include "projects/skelvane/map/spawners/SpawnObjectsItemsRandomizer.h"

#include "core/helpers/ExtensionMethods.h"
#include "engine/objects/Type.h"
#include "engine/scene/SceneObject.h"
#include "projects/skelvane/map/MapEvents.h"
#include "projects/skelvane/map/spawners/SpawnObjectsItems.h"
#include "projects/skelvane/match/HuntTeams.h"

namespace Morvik {

void SpawnObjectsItemsRandomizer::WhenCreated() {
  for (engine::Transform* child : transform->Children()) {
    auto* spawner = child->object->Get<SpawnObjectsItems>();
    // Spawners with a count of their own are left alone.
    if (spawner && spawner->questsCount->min == 0 && spawner->questsCount->max == 0)
      spawnObjectsItems.emplace_back(spawner);
  }
  if (MapEvents::IsMaster()) Draw();
}

void SpawnObjectsItemsRandomizer::Draw() {
  // One number serves both sides: a 1 means three draws for the survivors and one for the hunter.
  const int32_t draws = ExtensionMethods::GetRnd(3);
  DrawFor(HuntTeams::survivors, draws + 2);
  DrawFor(HuntTeams::hunter, draws);
}

void SpawnObjectsItemsRandomizer::DrawFor(int32_t team, int32_t draws) {
  std::vector<SpawnObjectsItems*> pool;
  for (SpawnObjectsItems* spawner : spawnObjectsItems) {
    if (spawner && (spawner->team == -1 || spawner->team == team)) pool.push_back(spawner);
  }
  if (pool.empty()) return;
  for (SpawnObjectsItems* spawner : pool) spawner->questsCount->SetAll(0);
  // Raising both limits together leaves ChoosePoints no range to draw from.
  for (int32_t i = 0; i < draws; i++) *ExtensionMethods::GetRnd(pool)->questsCount += Clamper(1, 1, 1);
}

ENGINE_TYPE(SpawnObjectsItemsRandomizer)

}  // namespace Morvik
