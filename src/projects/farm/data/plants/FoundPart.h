#pragma once

#include <cstdint>

#include "engine/objects/Object.h"

namespace Morvik {

// A part of a plant that came out of a loot box. The plant has it already: a view that shows how it is found
// begins with the plant as it was before.
class FoundPart : public engine::Object {
 public:
  int32_t part = 0;
  // The plant had that part, so the player got gems.
  bool duplicate = false;
  int32_t levelBefore = -1;
  int64_t unlockStateBefore = 0;
};

}  // namespace Morvik
