#pragma once

#include <cstdint>

#include "engine/objects/Object.h"

namespace Morvik {

// What a quest reads from the player's record of a leaderboard.
class IDataTop : public virtual engine::Interface {
 public:
  // The player takes part.
  virtual bool Entered() = 0;
  // From 0; -1 while the player has no row.
  virtual int64_t Place() = 0;
};

}  // namespace Morvik
