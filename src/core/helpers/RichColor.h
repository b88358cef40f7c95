#pragma once

#include "engine/objects/Enum.h"

namespace Morvik {

// Colour names of rich text.
ENGINE_ENUM(RichColor, int32_t, Aqua = 0, Black = 1, Blue = 2, Brown = 3, Darkblue = 5, Green = 7, Grey = 8,
            Lightblue = 9, Lime = 10, Magenta = 11, Maroon = 12, Navy = 13, Olive = 14, Orange = 15,
            Purple = 16, Red = 17, Silver = 18, Teal = 19, White = 20, Yellow = 21)

}  // namespace Morvik
