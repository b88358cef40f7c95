#pragma once

#include <vector>

#include "engine/objects/Ref.h"
#include "engine/scene/Component.h"

namespace Morvik {

class Spawn;

// The players' spawn points of a map. It only holds the list and spawns nothing.
class SpawnPlayers : public engine::Component {
 public:
  std::vector<Ref<Spawn>> spawnPoints;  // its children with a SpawnSkelvane
  int64_t totalSpawns = 0;

  static void Describe(engine::Type& type);

 protected:
  void WhenCreated() override;
};

}  // namespace Morvik
