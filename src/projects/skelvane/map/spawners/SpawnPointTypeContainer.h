#pragma once

#include <vector>

#include "units/spawning/SpawnPointType.h"
#include "units/spawning/SpawnType.h"

namespace engine {
class Type;
}  // namespace engine

namespace Morvik {

// What may lie on one kind of surface.
struct SpawnPointTypeContainer {
  SpawnPointType type = SpawnPointType::None;
  std::vector<SpawnType> spawns;

  static void Describe(engine::Type& type);
};

}  // namespace Morvik
