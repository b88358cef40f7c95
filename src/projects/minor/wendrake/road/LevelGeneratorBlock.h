#pragma once

#include <cstdint>
#include <string>
#include <vector>

#include "engine/objects/Ref.h"

namespace engine {
class SceneObject;
class Type;
}  // namespace engine

namespace Morvik::WENDRAKE {

// The pieces of one kind from which a road is laid.
struct LevelGeneratorBlock {
  // What `size` says. Each piece has a child "end_point", where the next one begins.
  enum Kind : int32_t {
    Road = 0,     // has the traffic
    Neutral = 1,  // has a place for one unit, "target_point", and "props_points" below which things may stand
    Farm = 2,     // has "points", the first of which is the place for all
  };

  std::string name;
  int32_t size = 5;
  std::vector<Ref<engine::SceneObject>> items;

  static void Describe(engine::Type& type);
};

}  // namespace Morvik::WENDRAKE
