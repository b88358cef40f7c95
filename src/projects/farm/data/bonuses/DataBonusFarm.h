#pragma once

#include "economy/bonuses/DataPermanentBonus.h"
#include "projects/farm/data/bonuses/ReferenceBonusFarm.h"

namespace Morvik {

class DataSlotFarm;

class DataBonusFarm : public DataPermanentBonus {
 public:
  ReferenceBonusFarm* Reference() override { return As<ReferenceBonusFarm>(Data::Reference()); }
  // The plot that it belongs to, or none.
  DataSlotFarm* Plot();

  // The next grade. Some bonuses deliver seeds to their plot.
  bool Buy(IPayer* payer) override;
  void Reset(IPayer* payer) override;
};

}  // namespace Morvik
