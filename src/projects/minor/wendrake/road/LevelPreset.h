#pragma once

#include <vector>

#include "engine/maths/Color.h"
#include "engine/objects/Ref.h"

namespace engine {
class Material;
class Renderer;
class SceneObject;
class Type;
}  // namespace engine

namespace Morvik::WENDRAKE {

class LevelResque;

// A look for a level: its ground, its air and what stands along the road.
struct LevelPreset {
  Ref<engine::Material> material;
  engine::Color fogColor = engine::Color::White();
  std::vector<Ref<engine::SceneObject>> randomObjects;

  void Apply(engine::Renderer* terrain, LevelResque* level) const;

  static void Describe(engine::Type& type);
};

}  // namespace Morvik::WENDRAKE
