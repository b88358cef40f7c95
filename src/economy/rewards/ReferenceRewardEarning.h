#pragma once

#include "economy/rewards/ReferenceRewardResource.h"

namespace Morvik {

// As much as an idle game earns in so many seconds.
class ReferenceRewardEarning : public ReferenceRewardResource {
 public:
  int64_t seconds = 14400;
  // The collection that earns.
  Morvik::ReferenceType referenceType = Morvik::ReferenceType::Slots;

  using ReferenceRewardResource::ReferenceRewardResource;

  int64_t Seconds() const { return seconds; }
  Morvik::ReferenceType ReferenceType() const { return referenceType; }
  double GetAmount(IPayer* payer, int64_t count) override;

  static void Describe(engine::Type& type);
};

}  // namespace Morvik
