#pragma once

#include <algorithm>
#include <string>

#include "engine/graphics/Texture.h"

namespace engine {

// A picture as text, a line a row and a letter a pixel: its strongest channel, in capitals from half its
// strength on; "." is black.
inline std::string Letters(const Texture& picture) {
  std::string text;
  for (int32_t i = 0; i < picture.width * picture.height; i++) {
    const uint8_t* pixel = &picture.pixels[4 * i];
    const uint8_t* most = std::max_element(pixel, pixel + 3);
    text += *most < 8 ? '.' : (*most > 130 ? "RGB" : "rgb")[most - pixel];
    if (i % picture.width == picture.width - 1) text += "\n";
  }
  return text;
}

}  // namespace engine
