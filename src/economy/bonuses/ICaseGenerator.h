#pragma once

#include <cstdint>

#include "core/services/IStatic.h"

namespace Morvik {

// Puts boxes with new units on the board of the merge game.
class ICaseGenerator : public virtual IStatic {
 public:
  virtual void Generate() = 0;
  // A box of this kind, for the next free slot; 1 is a golden one.
  virtual void AddToQueue(int32_t unitType) = 0;
};

}  // namespace Morvik
