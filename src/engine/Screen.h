#pragma once

#include <cstdint>

#include "engine/Rect.h"
#include "engine/Vector2.h"

namespace engine {

// The surface on which a client is seen, whether or not anybody looks at it: Client::Current().Of<Screen>().
// Tests and the window set its size; everything else reads it.
class Screen {
 public:
  int32_t width = 1080;  // in pixels
  int32_t height = 1920;
  bool fullScreen = false;

  Vector2 Size() const { return {static_cast<float>(width), static_cast<float>(height)}; }
  // Width for a height of 1.
  float Aspect() const { return static_cast<float>(width) / static_cast<float>(height); }
};

}  // namespace engine
