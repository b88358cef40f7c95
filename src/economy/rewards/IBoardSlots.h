#pragma once

#include <cstdint>

#include "engine/objects/Object.h"

namespace Morvik {

// The player's collection of slots, where that is a board which rewards can enlarge.
class IBoardSlots : public virtual engine::Interface {
 public:
  // Slots on the board, and places on its track. A negative number takes them away.
  virtual void IncrementSlots(int64_t delta) = 0;
  virtual void IncrementSpawns(int64_t delta) = 0;
};

}  // namespace Morvik
