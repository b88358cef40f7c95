#pragma once

#include "engine/objects/Enum.h"

namespace Morvik {

// Kinds of toasts.
ENGINE_ENUM(PopupType, int32_t, None = 0, Profits = 1, Interval = 2, Purchase = 3, Box = 4, Gold = 5,
            Gems = 6, Seeds = 7, TimeWarp = 8, Permanent = 9, Plants = 10, Sunny = 11)

}  // namespace Morvik
