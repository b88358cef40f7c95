/*
 * Gives the two quest sections fixed numbers, held as int32_t.
 */
#pragma once

#include "engine/Enum.h"

namespace Morvik {

ENGINE_ENUM(QuestSection, int32_t, DailyQuests = 0, Achievements = 1)

}  // namespace Morvik
