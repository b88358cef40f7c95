/*
 * Numbers the helicopter's states, which ItemUnitHelicopter passes to its animator as integers.
 */
#pragma once

#include "engine/objects/Enum.h"

namespace Morvik {

ENGINE_ENUM(HeliState, int32_t, NoMove = 0, OnLand = 1, WaitOnAir = 2, Relocating = 3)

}  // namespace Morvik
