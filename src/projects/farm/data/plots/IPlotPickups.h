#pragma once

#include "engine/objects/Object.h"

namespace Morvik {

// Shows what the player has found on a plot.
class IPlotPickups : public virtual engine::Interface {
 public:
  // Experience, which it also pays.
  virtual void SpawnExp() = 0;
  // A loot box, which is in the stock already.
  virtual void SpawnBox() = 0;
};

}  // namespace Morvik
