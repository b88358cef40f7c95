#pragma once

namespace Morvik::KRV {

// What a run has earned before its result pays for it. It is on the disk after each kill, so that a game
// which is cut off in the middle of a run shows the result, and pays, at its next start.
class UnpaidRun {
 public:
  // Saves the stats of this moment.
  static void Keep();
  // Puts back what an earlier start of the game has kept. False when there is nothing to pay.
  static bool Restore();
  // The result has paid. If the run goes on, only what comes on top is kept.
  static void Forget();
};

}  // namespace Morvik::KRV
