/*
 * Numbers the steps of a quest, which DataQuest stores as "state".
 */
#pragma once

#include "engine/objects/Enum.h"

namespace Morvik {

ENGINE_ENUM(QuestState, int32_t, Started = 0, Completed = 1, Collected = 2)

}  // namespace Morvik
