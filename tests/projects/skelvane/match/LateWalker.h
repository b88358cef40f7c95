#pragma once

#include <deque>
#include <utility>

#include "tests/projects/skelvane/match/MediocrePlayer.h"

namespace Morvik {

// Walks where the arrow on the screen points, and does nothing else. Like a person he follows it half a
// second late, with keys for eight directions.
class LateWalker : public MediocrePlayer {
 public:
  using MediocrePlayer::MediocrePlayer;

  void Update() override;
  // He has been put elsewhere.
  void Forget() { seen_.clear(); }

 private:
  std::deque<std::pair<float, engine::Vector3>> seen_;  // when, and where the arrow pointed
};

}  // namespace Morvik
