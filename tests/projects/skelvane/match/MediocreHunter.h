#pragma once

#include <cstdint>
#include <optional>
#include <vector>

#include "tests/projects/skelvane/match/LateWalker.h"

namespace Morvik {

enum class PlayerState : int32_t;

// Plays a hunter like somebody who hasn't learned much yet: he walks to the last noise that he has heard,
// hits whoever is in reach on the way, breaks the doors at which he gets stuck, and carries to a cage whoever
// has fallen. Without a noise, he follows the arrow.
class MediocreHunter : public LateWalker {
 public:
  using LateWalker::LateWalker;

  bool followsNoises = true;  // else only the arrow
  bool walksByArrow = false;  // where it points, instead of where it leads
  bool answersCries = false;  // he charges whenever there is a sign to tap
  // A person needs a while to see what has changed, and stops to read or to look round. These are seconds:
  // from one look to the next, while he runs to where he has seen somebody; and of each 15 those in which he
  // stands.
  float reaction = 1, rest = 4;

  void Update() override;

 private:
  void Listen();
  void Head(const engine::Vector3& place);
  void AnswerCry();
  bool BreaksThrough();
  UnitControllerSkelvane* Nearest(PlayerState state, float within);

  std::vector<const void*> heard_;  // the alerts to which he listens
  float nextSearch_ = 0;            // for more of them
  float nextLook_ = 0;
  bool isLed_ = false;                      // walks where the arrow points until then
  std::optional<engine::Vector3> heading_;  // where his last look sent him
  std::optional<engine::Vector3> noise_;
  std::optional<engine::Vector3> goal_;  // of the arrow; he goes on when it disappears
  engine::Vector3 place_;                // where he was a second ago
  float placeTime_ = 0;
};

}  // namespace Morvik
