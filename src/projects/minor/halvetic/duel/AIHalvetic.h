#pragma once

#include "units/bots/AI.h"

namespace Morvik::BOTS {

// The brain of an opponent.
class AIHalvetic : public AI {
 public:
  using AI::AI;
};

}  // namespace Morvik::BOTS
