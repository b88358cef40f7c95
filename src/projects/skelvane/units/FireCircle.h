#pragma once

#include <cstdint>
#include <vector>

namespace Morvik {

// Counts how often a survivor has run round the fire, by the four triggers that stand in a ring about it.
class FireCircle {
 public:
  // He has entered the trigger with this number, 1 to 4. True when that completes a circle.
  bool Enter(int32_t trigger);
  int32_t Circles() const { return questCount_; }

 private:
  bool Continues(int32_t trigger) const;

  std::vector<int32_t> questTriggers_;  // of the circle that he has begun
  int32_t lastQuestCollider_ = 0;
  int32_t questCount_ = 0;
};

}  // namespace Morvik
