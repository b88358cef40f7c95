/*
 * The states that an IShopEntity reports and takes; zero means Locked.
 */
#pragma once

#include "engine/objects/Enum.h"

namespace Morvik {

ENGINE_ENUM(ItemShopState, int32_t, Locked = 0, Priced = 1, Selected = 2, Available = 3)

}  // namespace Morvik
