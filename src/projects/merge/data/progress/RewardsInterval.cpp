/*
 * Collects ranks into four places from first to last and gives their levels in the same order.
 */
#include "projects/merge/data/progress/RewardsInterval.h"

namespace Morvik {

bool RewardsInterval::FillRank(IRank* rank) {
  for (Ref<IRank>* place : {&startRank, &firstStepRank, &secondStepRank, &thirdStepRank}) {
    if (*place) continue;
    *place = rank;
    // On an empty interval three ranks in a row return true and the fourth returns false.
    return place != &thirdStepRank;
  }
  return false;
}

engine::Vector4 RewardsInterval::GetLevels() const {
  const auto level = [](IRank* rank) { return rank ? static_cast<float>(rank->Level()) : 0.0f; };
  return {level(startRank), level(firstStepRank), level(secondStepRank), level(thirdStepRank)};
}

}  // namespace Morvik
