#pragma once

#include "engine/objects/Enum.h"

namespace RUDevuz {

// What a new animation of a view does to those that run: it waits for them, plays beside them, or kills them.
ENGINE_ENUM(Superposition, int32_t, Stack = 0, Merge = 1, Break = 2)

}  // namespace RUDevuz
