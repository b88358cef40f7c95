#pragma once

#include "engine/objects/Enum.h"

namespace Morvik {

// What a format of rich text can set.
ENGINE_ENUM(TextParameter, int32_t, Color = 0, Size = 1, Style = 2)

}  // namespace Morvik
