#pragma once

#include "engine/objects/Enum.h"

namespace Morvik {

// Where the battle HUD shows a hint: Panel in its hint panel, Context at the hint's target.
ENGINE_ENUM(HintPositioningType, int32_t, Anchored = 1, Panel = 2, Context = 3)

}  // namespace Morvik
