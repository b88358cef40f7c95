#pragma once

#include "economy/prices/ReferencePrice.h"

namespace Morvik {

// A price that is paid from one of the player's records.
class ReferencePriceResource : public ReferencePrice {
 public:
  using ReferencePrice::ReferencePrice;

  std::string PriceType() override { return "price.resource"; }
  // Asks for one, whatever the count.
  bool Check(IPayer* payer, int64_t) override { return CanAfford(payer, 1); }
  // A plain price with the stored form of this one, also for the kinds below.
  ReferencePriceResource* Clone() override { return New<ReferencePriceResource>(Serialize()); }

 protected:
  bool CanAfford(IPayer* payer, int64_t count);
};

}  // namespace Morvik
