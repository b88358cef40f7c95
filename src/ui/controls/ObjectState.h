#pragma once

#include "engine/objects/Enum.h"

namespace Morvik {

// Visual state of a widget.
ENGINE_ENUM(ObjectState, int32_t, None = 0, Enabled = 1, Disabled = 2, Hidden = 3, Selected = 4,
            Unselected = 5, Destroyed = 6, Created = 7, Priced = 8, ADSFree = 9, Completed = 10, Fail = 11,
            Locked = 12, Unlocked = 13, ADSPriced = 14)

}  // namespace Morvik
