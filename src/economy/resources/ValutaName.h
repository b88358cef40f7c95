/*
 * Numbers the currencies in which a Valuta can state its amount.
 */
#pragma once

#include "engine/objects/Enum.h"

namespace Morvik {

ENGINE_ENUM(ValutaName, int32_t, None = 0, Credits = 1, Expa = 2, Gold = 3, Point = 4, Money = 5)

}  // namespace Morvik
