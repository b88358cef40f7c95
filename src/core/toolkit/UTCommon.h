#pragma once

#include "core/toolkit/DebugType.h"
#include "core/toolkit/UTUpdate.h"
#include "engine/maths/Color.h"
#include "engine/objects/Map.h"

namespace Morvik {

// Fixed tables of the view toolkit.
class UTCommon {
 public:
  static const engine::Map<UTUpdate, float> UpdateIntervals;       // in seconds
  static const engine::Map<DebugType, engine::Color> DebugColors;  // of the channels that aren't grey
};

}  // namespace Morvik
