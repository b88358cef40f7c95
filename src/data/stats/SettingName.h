#pragma once

#include "engine/objects/Enum.h"

namespace Morvik {

// Names of stats. Records hold the numbers.
ENGINE_ENUM(SettingName, int32_t, None = -1, HP = 0, Duration = 1, Damage = 2, RPM = 3, Alert = 4,
            AttackLength = 5, Speed = 6, Accelerate = 7, Scope = 8, Cage = 9, Spending = 10, Reduction = 11,
            Chance = 12, Mass = 13, CriticalStrike = 14, Life = 15, Count = 16, DeltaTime = 17, Cooldown = 18,
            Weight = 19, Radius = 20, Ammunition = 21, Coefficient = 22, LifeTime = 23, Penalty = 24,
            Spacing = 25, ChanceDelta = 26, Default = 27, Slow = 28, Auto = 29, Stage = 30, Earning = 31,
            OfflineEarning = 32, Discount = 33, Stun = 34, RotationSpeed = 36, Boost = 37, Reveal = 38,
            Usages = 39, FlySpeed = 40, LaunchTapRate = 41, PenetrationRate = 42, TimeIn = 54, TimeOut = 55,
            Agility = 1001, Mastery = 1002, Vitality = 1003, Fortitude = 1004, Stockholm = 1005,
            Patience = 1006, Strength = 1051, Perception = 1052, Pursuit = 1053, CageLevel = 1054)

}  // namespace Morvik
