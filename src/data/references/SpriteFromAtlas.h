#pragma once

#include <string>
#include <vector>

#include "engine/objects/Ref.h"

namespace engine {
class Sprite;
class SpriteAtlas;
}  // namespace engine

namespace Morvik {

// Names one sprite of an atlas. It stands by value in its owner.
class SpriteFromAtlas {
 public:
  std::string atlasPath;
  std::string spriteId;

  SpriteFromAtlas() = default;
  SpriteFromAtlas(std::string atlasPath, std::string spriteId)
      : atlasPath(std::move(atlasPath)), spriteId(std::move(spriteId)) {}

  bool IsSet() const { return !atlasPath.empty() && !spriteId.empty(); }
  // Both are kept once they are loaded.
  engine::SpriteAtlas* Atlas();
  engine::Sprite* Sprite();
  // A variant of the sprite: "sword_lock" for {"lock"}.
  engine::Sprite* GetSprite(const std::vector<std::string>& parts);

  static void Describe(engine::Type& type);

 private:
  Ref<engine::SpriteAtlas> atlas_;
  Ref<engine::Sprite> sprite_;
};

}  // namespace Morvik
