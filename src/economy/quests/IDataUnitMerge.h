#pragma once

#include <cstdint>

#include "engine/objects/Object.h"

namespace Morvik {

// What a quest reads from the player's record of a kind of unit in the merge game.
class IDataUnitMerge : public virtual engine::Interface {
 public:
  virtual int64_t OwnNumber() = 0;
  // That of its reference.
  virtual int64_t UnitLevel() = 0;
};

}  // namespace Morvik
