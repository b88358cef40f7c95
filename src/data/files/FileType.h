#pragma once

#include "engine/objects/Enum.h"

namespace Morvik {

// Files of the device beside those of the player-data collections.
ENGINE_ENUM(FileType, int32_t, None = 0, Profile = 1, Localization = 2, Debug = 3)

}  // namespace Morvik
