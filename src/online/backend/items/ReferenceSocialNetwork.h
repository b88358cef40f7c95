#pragma once

#include <string>

#include "data/references/ReferenceCollectionOf.h"
#include "data/references/ReferenceIcon.h"
#include "economy/rewards/ReferenceRewardUniversal.h"

namespace Morvik {

// A page of the game in a social network. Who follows it is rewarded once.
class ReferenceSocialNetwork : public ReferenceIcon {
 public:
  std::string url;
  Ref<ReferenceRewardUniversal> reward;

  const std::string& URL() const { return url; }
  // None also for the empty one that a page has once it was authored or read.
  ReferenceRewardUniversal* Reward() const {
    return reward && !reward->ResourceId().empty() ? reward.Get() : nullptr;
  }

  static void Describe(engine::Type& type);
};

class ReferenceSocialNetworks
    : public ReferenceCollectionOf<ReferenceSocialNetwork, ReferenceType::SocialNetworks> {};

}  // namespace Morvik
