#pragma once

#include "engine/objects/Enum.h"

namespace Morvik {

// How an editing window draws a field.
ENGINE_ENUM(FieldType, int32_t, None = 0, Requirement = 1, Vector = 2, Price = 3, Sprite = 4, Collection = 5,
            Label = 6, Grades = 7, Prefab = 8, Enum = 9, Clamper = 10)

}  // namespace Morvik
