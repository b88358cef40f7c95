#pragma once

#include <cstdint>
#include <string>
#include <vector>

#include "engine/objects/Object.h"
#include "engine/objects/Ref.h"

namespace engine {
class SceneObject;
class Transform;
}  // namespace engine

namespace Morvik {

// One of the things that may appear at a place.
class SpawnSettings : public engine::Object {
 public:
  std::string name = "Object";
  Ref<engine::SceneObject> spawnObject;
  int64_t weight = 1;

  static void Describe(engine::Type& type);
};

// A place, and what may appear there.
class SpawnObject : public engine::Object {
 public:
  std::string name = "Point";
  float probability = 1;  // that anything does
  Ref<engine::Transform> point;
  std::vector<Ref<SpawnSettings>> items;

  bool CheckProbability() const;
  // The index of one, drawn by weight; -1 when there is none.
  int32_t GetOne() const;
  SpawnSettings* GetItem(int32_t index) const;

  static void Describe(engine::Type& type);
};

}  // namespace Morvik
