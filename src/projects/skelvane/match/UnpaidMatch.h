#pragma once

namespace Morvik {

class GameResult;

// The result that the player has seen and not been paid for yet. Its records outlast a game that is killed.
class UnpaidMatch {
 public:
  // The match is over, and the player has earned what its result shows.
  static void Keep(GameResult* result);
  // He has been paid.
  static void End();
  // On the first visit to the main page, shows the result that an earlier run has left behind.
  static void Resume();
};

}  // namespace Morvik
