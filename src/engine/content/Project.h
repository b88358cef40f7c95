#pragma once

#include <cstdint>
#include <string>
#include <vector>

#include "engine/content/Asset.h"
#include "engine/objects/Enum.h"

namespace engine {

ENGINE_ENUM(ScreenShape, int32_t, Portrait, Landscape)

// What a project says of itself: the asset "project" in its folder.
class Project : public Asset {
 public:
  std::string title = "Morvik";  // of its window
  ScreenShape shape = ScreenShape::Portrait;

  // That of the current client.
  static Project* Current();
  // The names of all projects in a content folder.
  static std::vector<std::string> All(const std::string& contentFolder);

  static void Describe(engine::Type& type);
};

}  // namespace engine
