#pragma once

#include "engine/objects/Enum.h"

namespace RUDevuz {

// What happened to a view.
ENGINE_ENUM(ViewEvent, int32_t, Open = 0, Close = 1, Select = 2, Deselect = 3, Enable = 4, Disable = 5,
            MouseIn = 6, MouseOut = 7, MouseHover = 8, MouseDown = 9, MouseUp = 10, Click = 11, Hold = 12,
            Kill = 13)

}  // namespace RUDevuz
