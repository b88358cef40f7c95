/*
 * Names the views for which a model can have its own placement.
 */
#pragma once

#include "engine/objects/Enum.h"

namespace Morvik {

ENGINE_ENUM(ModelPointType, int32_t, ThirdPerson = 0, FirstPerson = 1, Shop = 2)

}  // namespace Morvik
