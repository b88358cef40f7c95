#pragma once

#include "media/effects/PutIntoPullByTimer.h"

namespace Morvik {

// A footprint. It knows when it was left, so that a hunter who follows it can tell how fresh it is.
// One that lies upstairs is hidden with that floor.
class StepHelper : public PutIntoPullByTimer {
 public:
  // The game time at which it was last placed.
  float StartTime() const { return startTime_; }
  void SetStartTime(float time) { startTime_ = time; }
  // It can still start the pursuit mini-game.
  bool EnableMiniGame() const { return enableMiniGame_; }
  void SetEnableMiniGame(bool enable) { enableMiniGame_ = enable; }
  // Makes it a fresh footprint again.
  void Put() override;

 private:
  Routine JoinFloor();

  float startTime_ = 0;
  bool enableMiniGame_ = false;
};

}  // namespace Morvik
