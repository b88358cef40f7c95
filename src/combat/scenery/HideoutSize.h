/*
 * Names the sizes by which spawners ask for hideouts and the catalogue sorts them.
 */
#pragma once

#include "engine/objects/Enum.h"

namespace Morvik {

ENGINE_ENUM(HideoutSize, int32_t, Small = 0, Medium = 1, Big = 2)

}  // namespace Morvik
