#pragma once

#include "engine/Enum.h"

namespace Morvik {

ENGINE_ENUM(RotateMode, int32_t, Fast = 0, FastBeyond360 = 1, WorldAxisAdd = 2, LocalAxisAdd = 3)

}  // namespace Morvik
