#pragma once

#include "engine/objects/Enum.h"

namespace Morvik {

// Kinds of items that are spawned on a map.
ENGINE_ENUM(SpawnType, int32_t, None = 0, Keys = 1, Gasoline = 2, Battery = 3, Repair = 4, Pump = 5,
            Propeller = 6, Phone = 7, Sheet = 8, KeyCard = 9, Heal = 12, Generator = 13, Painkillers = 20,
            PDA = 21, BodyArmor = 22, Adrenaline = 23, Muzzle = 24, Sedative = 25, Transponder = 26,
            NomadYellow = 27, Headphones = 28, Club = 29, Trap = 30, Lockpicks = 31)

}  // namespace Morvik
