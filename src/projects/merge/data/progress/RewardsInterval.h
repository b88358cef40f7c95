#pragma once

#include "economy/ranks/IRank.h"
#include "engine/maths/Vector4.h"

namespace Morvik {

// Up to four ranks of the player's account that are shown together, such as those that give gems.
class RewardsInterval : public engine::Object {
 public:
  Ref<IRank> startRank;
  Ref<IRank> firstStepRank;
  Ref<IRank> secondStepRank;
  Ref<IRank> thirdStepRank;

  // Puts the rank into the first empty place. False when that was the last one, and when there was none.
  bool FillRank(IRank* rank);
  // Their levels, 0 for an empty place.
  engine::Vector4 GetLevels() const;
};

}  // namespace Morvik
