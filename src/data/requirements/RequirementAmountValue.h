#pragma once

#include "data/references/ReferenceGetter.h"
#include "data/requirements/Requirement.h"

namespace Morvik {

// A record of the player has reached an amount. Without that record it passes.
class RequirementAmountValue : public Requirement {
 public:
  ReferenceGetter value{ReferenceType::Longs, "longs.battles"};
  double target = 1;

  double Target() const { return target; }
  void SetTarget(double amount) { target = amount; }

  std::string RequirementType() override { return "requirement.long"; }
  bool Check(IPayer* payer) override;

  static void Describe(engine::Type& type);
};

}  // namespace Morvik
