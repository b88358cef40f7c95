#pragma once

#include "data/references/Reference.h"
#include "data/requirements/RequirementTimeResource.h"
#include "economy/rewards/ReferenceRewardUniversal.h"

namespace Morvik {

// An offer: a reward for a price, and again after a cooldown. Its kinds differ in the price.
class ReferenceActionBase : public Reference {
 public:
  Ref<RequirementTimeResource> requirement;
  Ref<ReferenceRewardUniversal> reward;

  ReferenceActionBase() { type = ReferenceType::Actions; }

  // The setters take only what the field can hold; anything else leaves it none.
  virtual IPrice* Price() = 0;
  virtual void SetPrice(IPrice* value) = 0;
  virtual IRequirement* Requirement() { return requirement; }
  virtual void SetRequirement(IRequirement* value) { requirement = As<RequirementTimeResource>(value); }
  virtual ReferenceRewardUniversal* Reward() { return reward; }
  virtual void SetReward(ReferenceRewardUniversal* value) { reward = value; }

  static void Describe(engine::Type& type);

 protected:
  void Keys(RecordKeys& keys) override;
};

}  // namespace Morvik
