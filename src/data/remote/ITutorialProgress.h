#pragma once

#include "engine/objects/Object.h"

namespace Morvik {

// What the version check reads of the player's record of a tutorial.
class ITutorialProgress : public virtual engine::Interface {
 public:
  virtual bool IsCompleted() = 0;
};

}  // namespace Morvik
