#pragma once

#include "screens/hud/ItemTeamPlayer.h"

namespace Morvik::Samples {

// A fighter's row in the table of his team, with his frags.
class ItemPlayerArena : public ItemTeamPlayer {
 public:
  void Initialize(const Params& parameters) override;
};

}  // namespace Morvik::Samples
