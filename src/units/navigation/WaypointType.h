/*
 * Lists the kinds by which Way::GetByType searches a way's points.
 */
#pragma once

#include "engine/objects/Enum.h"

namespace Morvik {

ENGINE_ENUM(WaypointType, int32_t, None = 0, Finish = 1, Start = 2, Stop = 3)

}  // namespace Morvik
