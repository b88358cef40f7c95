#pragma once

#include "economy/bonuses/BonusApplier.h"

namespace Morvik {

// The bonus applier of a unit in the hunt: it knows the logic of every ability and item.
class BonusApplierSV : public BonusApplier {
 public:
  // Any other id is left to the framework.
  TimeBonusLogic* CreateBonusLogic(const std::string& bonus) override;
};

}  // namespace Morvik
