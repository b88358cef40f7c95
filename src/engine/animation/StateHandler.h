#pragma once

#include "engine/objects/Object.h"

namespace engine {

class Animator;

// Stands on a state of a controller and is told when an animator enters and leaves it. Each animator has a
// copy of its own. Who has heard of the entering hears of the leaving, however that comes about.
class StateHandler : public Object {
 public:
  virtual void WhenEntered(Animator*) {}
  virtual void WhenLeft(Animator*) {}
};

}  // namespace engine
