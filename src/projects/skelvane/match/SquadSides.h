#pragma once

#include <cstdint>

namespace Morvik {

class IPlayer;

// Who of a squad plays on which side. All devices must come to the same answer.
class SquadSides {
 public:
  // Whether the player, who may not be on that side yet, has a place there. Of several who have chosen the
  // last place at once, the leader gets it, and else the one whose id comes first.
  static bool HasPlace(IPlayer* player, int32_t team);
  // Whether the player and all others of his squad have a place on the sides that they have chosen.
  static bool Fit(IPlayer* player);
};

}  // namespace Morvik
