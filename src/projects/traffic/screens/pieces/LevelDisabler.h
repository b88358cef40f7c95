#pragma once

#include <vector>

#include "engine/objects/Object.h"
#include "engine/objects/Ref.h"

namespace engine {
class Rectangle;
class SceneObject;
}  // namespace engine

namespace Morvik {

// Hides things on one level, and shows them from the next one on. Levels count from 0.
class LevelDisabler : public engine::Object {
 public:
  int64_t level = 1;
  std::vector<Ref<engine::SceneObject>> gameObjects;

  void Disable(int64_t current);

  static void Describe(engine::Type& type);
};

// What decorates a window for cars of one rarity.
class RareDecorOption : public engine::Object {
 public:
  std::string id;
  int32_t rare = 0;
  std::vector<Ref<engine::Rectangle>> enables;
  std::vector<Ref<engine::Rectangle>> disables;

  static void Describe(engine::Type& type);
};

class RareDecorController : public engine::Object {
 public:
  std::vector<Ref<RareDecorOption>> options;

  // The first for that rarity.
  RareDecorOption* GetOption(int64_t rare, RareDecorOption* defaultOpt);
  // False, with nothing changed, when there is none.
  bool ProcessOption(int64_t rare);

  static void Describe(engine::Type& type);
};

}  // namespace Morvik
