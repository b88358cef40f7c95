#pragma once

#include "engine/objects/Enum.h"

namespace Morvik {

// Groups of the settings page; Empty stands for all of them.
ENGINE_ENUM(OptionsGroupType, int32_t, Empty = -1, Game = 0, Sound = 1, Video = 2, About = 3, Controls = 4)

}  // namespace Morvik
