#pragma once

#include "engine/objects/Enum.h"

namespace Morvik {

// Kinds of a launch's extra task.
ENGINE_ENUM(TasksTypes, int32_t, pick = 0, jumpToHigh = 1, jumpToLong = 2)

}  // namespace Morvik
