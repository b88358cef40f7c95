#pragma once

#include "engine/objects/Enum.h"

namespace Morvik {

// Channels of the view toolkit's log.
ENGINE_ENUM(DebugType, int32_t, Animation = 0, Controller = 1, Core = 2, Editor = 3, Events = 4, Input = 5,
            Manager = 6, Params = 7, Registration = 8, Setup = 9, Sound = 10, Singleton = 11,
            ViewAnimation = 12, ViewEvent = 13, ViewState = 14, Widget = 15, Temp = 16, Model = 17,
            Saver = 18)

}  // namespace Morvik
