#pragma once

#include "data/requirements/RequirementTimeResource.h"
#include "economy/prices/ReferencePriceResource.h"

namespace Morvik {

// What it costs not to wait: falls from its maximum to its minimum while a timer runs.
class ReferencePriceTime : public ReferencePriceResource {
 public:
  Ref<RequirementTimeResource> requirementTime = New<RequirementTimeResource>(4800);
  double minAmount = 1;
  double maxAmount = 2;

  using ReferencePriceResource::ReferencePriceResource;
  ReferencePriceTime() = default;
  ReferencePriceTime(ReferenceType resourceType, std::string resourceId, double minAmount, double maxAmount,
                     int64_t seconds);

  RequirementTimeResource* Requirement() const { return requirementTime; }
  // Of the timer, in seconds.
  double Left() const { return requirementTime->Left(); }
  int64_t Seconds() const { return requirementTime->seconds; }
  void SetSeconds(int64_t seconds) { requirementTime->seconds = seconds; }
  double MinAmount() const { return minAmount; }
  void SetMinAmount(double value) { minAmount = value; }
  double MaxAmount() const { return maxAmount; }
  void SetMaxAmount(double value) { maxAmount = value; }

  // Rounded up, and never below the minimum.
  double GetAmount(IPayer* payer, int64_t count) override;

  static void Describe(engine::Type& type);
};

}  // namespace Morvik
