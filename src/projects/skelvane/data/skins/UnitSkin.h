#pragma once

#include <string>
#include <vector>

#include "engine/objects/Object.h"
#include "engine/objects/Ref.h"

namespace engine {
class Material;
class Renderer;
class SceneObject;
class Type;
}  // namespace engine

namespace Morvik {

// The materials that a skin puts on one part of the body.
class UnitSkinPart : public engine::Object {
 public:
  Ref<engine::Renderer> bodyPartRenderer;
  std::vector<Ref<engine::Material>> materials;

  UnitSkinPart() = default;
  explicit UnitSkinPart(int32_t materialsCount) : materials(materialsCount) {}

  // Puts the materials on, if it has a renderer and any materials.
  void Activate();

  static void Describe(engine::Type& type);
};

// One look of a character.
class UnitSkin : public engine::Object {
 public:
  std::string id;
  std::vector<Ref<UnitSkinPart>> skinParts;
  std::vector<Ref<engine::SceneObject>> objects;  // shown with this skin only

  UnitSkin() = default;
  // With a single part that has so many materials.
  UnitSkin(std::string id, int32_t skinPartsCount);

  const std::string& Id() const { return id; }
  // Switching it off hides its objects; its materials stay until the next skin replaces them.
  void SetActive(bool active);

  static void Describe(engine::Type& type);
};

}  // namespace Morvik
