#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "engine/content/Asset.h"
#include "engine/graphics/Texture.h"
#include "engine/objects/Ref.h"

namespace engine {

// Many sprites by name in one texture.
class SpriteAtlas : public Asset {
 public:
  struct Entry {
    std::string name;
    Rect area = {};  // this and the following as in Sprite
    Vector2 pivot = {0.5f, 0.5f};
    Vector4 border = {};
    float pixelsPerUnit = 100;

    static void Describe(engine::Type& type);
  };

  Ref<engine::Texture> texture;
  std::vector<Entry> sprites;

  // The same sprite each time; none if there is none of that name.
  Sprite* Find(std::string_view name);

  static void Describe(engine::Type& type);

 private:
  std::vector<Ref<Sprite>> made_;  // by place in `sprites`
};

}  // namespace engine
