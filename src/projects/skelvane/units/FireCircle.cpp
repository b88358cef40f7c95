/*
 * Follows the triggers that a runner enters and counts a circle when he has passed all four in one
 * direction and is back at the first.
 */
#include "projects/skelvane/units/FireCircle.h"

#include <cstdlib>
#include <utility>

namespace Morvik {

namespace {

constexpr int32_t ringSize = 4;

bool IsOnRing(int32_t trigger) { return trigger >= 1 && trigger <= ringSize; }

// Neighbours differ by an odd number: 1 and 2 by 1, and 4 and 1 by 3, which closes the ring. 1 and
// 3 differ by 2 and stand opposite.
bool AreNeighbours(int32_t a, int32_t b) { return IsOnRing(a) && IsOnRing(b) && std::abs(a - b) % 2 == 1; }

}  // namespace

bool FireCircle::Enter(int32_t trigger) {
  // Entering the same trigger twice in a row changes nothing.
  if (std::exchange(lastQuestCollider_, trigger) == trigger) return false;
  if (!Continues(trigger)) {
    questTriggers_ = {questTriggers_.back()};
    return false;
  }
  questTriggers_.push_back(trigger);
  // A circle takes five entries, such as 1, 2, 3, 4, 1.
  if (questTriggers_.size() <= ringSize) return false;
  questCount_++;
  // The trigger that closes one circle begins the next, so that one needs only four more.
  questTriggers_ = {trigger};
  return true;
}

bool FireCircle::Continues(int32_t trigger) const {
  if (questTriggers_.empty()) return true;
  const bool turnsBack = questTriggers_.size() > 1 && questTriggers_.end()[-2] == trigger;
  return AreNeighbours(questTriggers_.back(), trigger) && !turnsBack;
}

}  // namespace Morvik
