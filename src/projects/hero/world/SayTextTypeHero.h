/*
 * The line spoken in a Say message; StageController answers Thanks by paying the reward.
 */
#pragma once

#include "engine/objects/Enum.h"

namespace Morvik {

ENGINE_ENUM(SayTextTypeHero, int32_t, None = 0, SaveMe = 1, Thanks = 2)

}  // namespace Morvik
