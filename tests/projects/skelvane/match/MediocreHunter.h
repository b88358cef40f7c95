#pragma once

#include <cstdint>
#include <optional>
#include <vector>

#include "tests/projects/skelvane/match/MediocrePlayer.h"

namespace Morvik {

enum class PlayerState : int32_t;

// Plays a hunter like somebody who hasn't learned much yet: he walks to the last noise that he has heard,
// hits whoever is in reach on the way, breaks the doors at which he gets stuck, and carries to a cage whoever
// has fallen. Without a noise, he goes from one place where there may be a generator to the next.
class MediocreHunter : public MediocrePlayer {
 public:
  using MediocrePlayer::MediocrePlayer;

  // A person needs a while to see what has changed, and stops to read or to look round. These are seconds:
  // from one look to the next, while he runs to where he has seen somebody; and of each 15 those in which he
  // stands.
  float reaction = 1, rest = 4;

  void Update() override;

 private:
  void Listen();
  void Search();
  void Head(const engine::Vector3& place);
  bool BreaksThrough();
  UnitControllerSkelvane* Nearest(PlayerState state, float within);

  std::vector<const void*> heard_;  // the alerts to which he listens
  float nextSearch_ = 0;            // for more of them
  float nextLook_ = 0;
  std::optional<engine::Vector3> heading_;  // where his last look sent him
  std::optional<engine::Vector3> noise_;
  std::optional<engine::Vector3> search_;
  engine::Vector3 place_;  // where he was a second ago
  float placeTime_ = 0;
};

}  // namespace Morvik
