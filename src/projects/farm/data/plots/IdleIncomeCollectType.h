/*
 * Tells whether offline income is paid plainly or through an advert.
 */
#pragma once

#include "engine/objects/Enum.h"

namespace Morvik {

ENGINE_ENUM(IdleIncomeCollectType, int32_t, Normal = 1, Ads = 2)

}  // namespace Morvik
