/*
 * Kinds of random offer; only GoldBox makes ReferenceRandomBonus::Activate queue boxes.
 */
#pragma once

#include "engine/objects/Enum.h"

namespace Morvik {

ENGINE_ENUM(RandomBonusType, int32_t, Earning = 0, GoldBox = 1)

}  // namespace Morvik
