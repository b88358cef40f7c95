#pragma once

#include <cstdint>
#include <optional>

#include "tests/projects/skelvane/match/MediocrePlayer.h"

namespace Morvik {

enum class PlayerState : int32_t;

// Plays a hunter like somebody who hasn't learned much yet: he runs where the arrow leads, hits whoever is in
// reach on the way, breaks the doors at which he gets stuck, and carries to a cage whoever has fallen.
class MediocreHunter : public MediocrePlayer {
 public:
  using MediocrePlayer::MediocrePlayer;

  // A person needs a while to see what has changed, and stops to read or to look round. These are seconds:
  // from one look to the next, while he runs to where he has seen somebody; and of each 15 those in which he
  // stands.
  float reaction = 2, rest = 7;

  void Update() override;

 private:
  void Head(const engine::Vector3& place);
  bool BreaksThrough();
  UnitControllerSkelvane* Nearest(PlayerState state, float within);

  float nextLook_ = 0;
  std::optional<engine::Vector3> heading_;  // where he saw somebody, or the arrow led, at his last look
  std::optional<engine::Vector3> goal_;     // of the arrow; he goes on when it disappears
  engine::Vector3 place_;                   // where he was a second ago
  float placeTime_ = 0;
};

}  // namespace Morvik
