#pragma once

#include "engine/objects/Enum.h"

namespace Morvik {

// AlertSense marks a sense or a heartbeat and shows neither button nor icon.
ENGINE_ENUM(AlertType, int32_t, None = 0, AlertSense = 1, AlertInPoint = 2)

}  // namespace Morvik
