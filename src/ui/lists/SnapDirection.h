/*
 * Defines a choice between two directions, held as a number.
 */
#pragma once

#include "engine/objects/Enum.h"

namespace Morvik {

ENGINE_ENUM(SnapDirection, int32_t, Horizontal = 0, Vertical = 1)

}  // namespace Morvik
