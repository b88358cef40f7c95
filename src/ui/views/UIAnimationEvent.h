#pragma once

#include "engine/objects/Enum.h"

namespace RUDevuz {

// The event that plays a set of animations.
ENGINE_ENUM(UIAnimationEvent, int32_t, Open = 0, Close = 1, Select = 2, Deselect = 3, Enable = 4, Disable = 5,
            MouseIn = 6, MouseOut = 7, MouseDown = 8, MouseUp = 9, Click = 10, Hold = 11, Kill = 12,
            Custom1 = 13, Custom2 = 14, Custom3 = 15, Cease = 16, Actuate = 17, Delay = 18)

}  // namespace RUDevuz
