#pragma once

#include "engine/objects/Enum.h"

namespace Morvik {

// The look of a map; hideouts are chosen by it.
ENGINE_ENUM(MapTheme, int32_t, Common = 0, Military = 1, Building = 2, Apocalyptic = 3)

}  // namespace Morvik
