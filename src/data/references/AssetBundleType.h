#pragma once

#include "engine/objects/Enum.h"

namespace Morvik {

// Kinds of content, one asset bundle each.
ENGINE_ENUM(AssetBundleType, int32_t, None = 0, Sounds = 1, Effects = 2, Scenes = 3, Units = 4, Materials = 5,
            Weapons = 6, SkinsUnits = 7, PickUps = 8, WeaponsTextures = 9)

}  // namespace Morvik
