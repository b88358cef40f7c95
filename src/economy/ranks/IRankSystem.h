#pragma once

#include <cstdint>

#include "core/services/IStatic.h"

namespace Morvik {

class IRank;

// Turns the player's experience into a rank.
class IRankSystem : public virtual IStatic {
 public:
  // None before the profile has loaded.
  virtual IRank* Current() = 0;
  // By its place in the table, and by experience.
  virtual IRank* GetRank(int32_t index) = 0;
  virtual IRank* GetRank(double experience) = 0;
  // Shows the page of a rank that was reached and not yet shown.
  virtual void ShowNewRank() = 0;
};

}  // namespace Morvik
