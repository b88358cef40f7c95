#pragma once

#include "engine/objects/Params.h"
#include "ui/pages/Page.h"

namespace engine {
class Button;
}

namespace Morvik {

// What the farm's windows say to the UI service.
class FarmPages {
 public:
  static void Request(const Params& parameters);
  // Makes a button ask for a page. One that is left out asks for nothing.
  static void Open(engine::Button* button, Page page, Page back = Page::None);
};

}  // namespace Morvik
