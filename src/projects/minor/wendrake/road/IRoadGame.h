#pragma once

#include "engine/objects/Object.h"

namespace Morvik::WENDRAKE {

// What units tell their game of the things that they pass.
class IRoadGame : public virtual engine::Interface {
 public:
  virtual void IncrementPoints() = 0;
  virtual void IncrementMoney() = 0;
};

}  // namespace Morvik::WENDRAKE
