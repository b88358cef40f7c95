/*
 * Numbers the steps of a use, as sent between clients.
 */
#pragma once

#include "engine/objects/Enum.h"

namespace Morvik {

ENGINE_ENUM(InteractionAction, int32_t, Start = 0, Stop = 1, Complete = 2)

}  // namespace Morvik
