/*
 * Lists the seasons that EventsDispatcher matches to dates; None never matches.
 */
#pragma once

#include "engine/objects/Enum.h"

namespace Morvik {

ENGINE_ENUM(DateEvents, int32_t, None = 0, NewYear = 1, Feb23 = 2, March8 = 3, April1 = 4, Halloween = 5)

}  // namespace Morvik
