#pragma once

#include <cstdint>
#include <string>

#include "engine/objects/Object.h"

namespace Morvik {

enum class Page : int32_t;

// The music of a page: ["Base", "menu"] in content.
struct PageMusicSettings {
  Page page;                   // Base unless set
  std::string music = "menu";  // a placement
  std::string id;              // by which a page request may choose among several

  PageMusicSettings();

  static void Describe(engine::Type& type);
};

}  // namespace Morvik
