/*
 * Holds just the engine's type entry of ItemClock, whose methods are inline.
 */
#include "projects/farm/board/ItemClock.h"

#include "engine/objects/Type.h"

namespace Morvik {

ENGINE_TYPE(ItemClock)

}  // namespace Morvik
