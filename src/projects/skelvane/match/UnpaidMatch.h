#pragma once

namespace Morvik {

class GameResult;

// The match for which the player hasn't been paid yet. Its records outlast a game that is killed.
class UnpaidMatch {
 public:
  // The player's unit is in the match. This saves the profile, which a match otherwise leaves alone.
  static void Begin();
  // The match is over, and the player has earned what its result shows.
  static void Keep(GameResult* result);
  // He has been paid, or has left.
  static void End();
  // On the first visit to the main page, shows the result that an earlier run has left behind, or says that
  // there is no pay for its match.
  static void Resume();
};

}  // namespace Morvik
