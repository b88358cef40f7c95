#pragma once

#include "engine/Enum.h"

namespace Morvik {

ENGINE_ENUM(LoopType, int32_t, Restart = 0, Yoyo = 1, Incremental = 2)

}  // namespace Morvik
