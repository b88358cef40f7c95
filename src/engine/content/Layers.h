#pragma once

#include <array>
#include <cstdint>
#include <initializer_list>
#include <string>
#include <string_view>
#include <vector>

#include "engine/content/Asset.h"

namespace engine {

// The layers of a project: the asset "layers" in its folder. An object stands on one of them, by its number.
// Sets of layers are masks with a bit for each.
class LayerTable : public Asset {
 public:
  struct Layer {
    std::string name;
    // Whom its objects touch: all; or only these; or all but these. Each side of a pair may refuse.
    std::vector<std::string> meets;
    std::vector<std::string> ignores;

    static void Describe(engine::Type& type);
  };

  std::vector<Layer> layers;  // by number, up to 32; one without a name is free

  static void Describe(engine::Type& type);
};

// The layer table of the current client's project. Without one there are "Default" (0), "Ignore Raycast" (2)
// and "UI" (5).
class Layers {
 public:
  Layers();

  static constexpr int32_t all = -1;

  // -1 when there is no such layer.
  static int32_t Find(std::string_view name);
  static std::string Name(int32_t layer);
  // Those of them that exist.
  static int32_t Mask(std::initializer_list<std::string_view> names);
  // All but "Ignore Raycast".
  static int32_t Usual();
  static bool Meet(int32_t a, int32_t b);
  // All that meet this one.
  static int32_t MetBy(int32_t layer);

 private:
  static constexpr size_t count = 32;

  std::array<std::string, count> names_;
  std::array<uint32_t, count> meets_;
};

}  // namespace engine
