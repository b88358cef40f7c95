/*
 * Tells units from items among the things being dragged.
 */
#pragma once

#include "engine/objects/Enum.h"

namespace Morvik {

ENGINE_ENUM(DraggableObjectType, int32_t, None = 0, Unit = 1, Item = 2)

}  // namespace Morvik
