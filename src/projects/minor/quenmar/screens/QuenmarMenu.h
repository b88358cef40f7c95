#pragma once

#include "engine/objects/Enum.h"

namespace Morvik::UI::QUENMAR {

// The tiles of the menu.
ENGINE_ENUM(QuenmarMenu, int32_t, None = 0, Training = 1, Towers = 2, Statistics = 3, Achievements = 4,
            Options = 5, Empty = 6)

}  // namespace Morvik::UI::QUENMAR
