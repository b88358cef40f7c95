#pragma once

#include "engine/objects/Enum.h"

namespace Morvik {

// When the parts of the UI are swapped.
ENGINE_ENUM(UIInstantiateMode, int32_t, None = 0, SceneLoading = 1, PageChanging = 2)

}  // namespace Morvik
