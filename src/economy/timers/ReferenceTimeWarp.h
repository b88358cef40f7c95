#pragma once

#include "data/references/Reference.h"
#include "data/references/ReferenceCollectionOf.h"
#include "economy/prices/ReferencePriceResource.h"
#include "economy/rewards/ReferenceRewardEarning.h"

namespace Morvik {

// Sells what an idle game would earn in some hours, paid out at once.
class ReferenceTimeWarp : public Reference {
 public:
  Ref<ReferencePriceResource> price;
  Ref<ReferenceRewardEarning> reward;
  // A text key.
  std::string description = "timeWarps.common.description";

  ReferencePriceResource* Price() const { return price; }
  ReferenceRewardEarning* Reward() const { return reward; }
  const std::string& Description() const { return description; }

  static void Describe(engine::Type& type);
};

class ReferenceTimeWarps : public ReferenceCollectionOf<ReferenceTimeWarp, ReferenceType::TimeWarps> {};

}  // namespace Morvik
