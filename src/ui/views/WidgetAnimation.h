#pragma once

#include "engine/objects/Enum.h"

namespace RUDevuz {

// Carried by a widget for those who animate it; the widget itself shows every value at once.
ENGINE_ENUM(WidgetAnimation, int32_t, None = 0, Typing = 1, Alpha = 2, Scale = 3, Rotation = 4,
            ValueIncrement = 5, Fill = 6)

}  // namespace RUDevuz
