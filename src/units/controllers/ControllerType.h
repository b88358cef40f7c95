/*
 * Tells kinds of controller apart by fixed numbers, from 0.
 */
#pragma once

#include <cstdint>

#include "engine/objects/Enum.h"

namespace Morvik {

ENGINE_ENUM(ControllerType, int32_t, Human = 0, Tank = 1, Car = 2)

}  // namespace Morvik
