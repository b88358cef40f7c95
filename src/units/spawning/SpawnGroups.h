#pragma once

#include <vector>

#include "engine/objects/Map.h"
#include "engine/objects/Ref.h"
#include "engine/scene/Component.h"

namespace Morvik {

class Spawn;
class SpawnObject;
class SpawnSettings;

// Two groups of the places of a level. They only hold their lists; neither spawns anything.

class SpawnMobs : public engine::Component {
 public:
  std::vector<Ref<Spawn>> spawnPoints;  // its children
  int64_t totalSpawns = 0;
  engine::Map<Ref<SpawnSettings>, int32_t> allSpawns;

  static void Describe(engine::Type& type);

 protected:
  void WhenCreated() override;
};

class SpawnBosses : public engine::Component {
 public:
  std::vector<Ref<SpawnObject>> spawnObjects;
  int64_t totalSpawns = 0;

  static void Describe(engine::Type& type);
};

}  // namespace Morvik
