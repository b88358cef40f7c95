#pragma once

#include "economy/prices/ReferencePrice.h"

namespace Morvik {

// A reward that is added to a resource.
class ReferenceRewardResource : public ReferencePrice {
 public:
  using ReferencePrice::ReferencePrice;

  std::string PriceType() override { return "reward.resource"; }
  // Doesn't call back.
  void Do(IPayer* payer, const engine::Event<bool>& callback, int64_t count) override;
  ReferenceRewardResource* Clone() override { return New<ReferenceRewardResource>(Serialize()); }
};

}  // namespace Morvik
