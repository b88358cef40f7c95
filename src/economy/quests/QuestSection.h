/*
 * Sorts quests into two sections; a ReferenceQuest starts out in Achievements.
 */
#pragma once

#include "engine/objects/Enum.h"

namespace Morvik {

ENGINE_ENUM(QuestSection, int32_t, DailyQuests = 0, Achievements = 1)

}  // namespace Morvik
