#pragma once

#include <string>

namespace Morvik {

class PlayerCrowd;

// What a match tells on pages that close by themselves: kills, pick-ups, the time left.
class BattleNotice {
 public:
  // What a fight with another crowd means for the player's: it pays, it costs too many people, it is
  // uncertain, or it is lost.
  enum class Stakes { Prey, Costly, Even, Danger };

  // It must not take the place of a window that waits for an answer.
  static bool MayShow();
  // Whoever is prey already stays so a little longer: he gathers people while he is chased.
  static Stakes StakesOf(PlayerCrowd* own, PlayerCrowd* other, bool wasPrey = false);
  static Stakes StakesOf(int32_t ours, int32_t theirs, bool wasPrey);
  // The people whom a victory brings.
  static int32_t Gain();
  // As in "+25".
  static std::string GainText();
};

}  // namespace Morvik
