#pragma once

#include "engine/objects/Enum.h"

namespace Morvik {

// What is counted for the local player during a match.
ENGINE_ENUM(StatisticParameter, int32_t, None = -1, Damage = 0, Time = 1, Distance = 2, Weapon = 3, Shots = 4,
            Hits = 5, Frags = 6, Accuracy = 7, Credits = 8, Experience = 9, Battles = 10, Victories = 11,
            Respawns = 12, Deaths = 13)

}  // namespace Morvik
