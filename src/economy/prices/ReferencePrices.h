#pragma once

#include "data/references/ReferenceCollectionOf.h"
#include "economy/prices/ReferencePrice.h"

namespace Morvik {

// Prices of mixed kinds.
class ReferencePrices : public ReferenceCollectionOf<ReferencePrice, ReferenceType::Prices> {
 public:
  std::vector<Ref<ReferencePrice>>& ItemsPrice() { return items; }
  // By its "priceType"; none for a kind that can't stand here.
  IReference* CreateItem(Dictionary* dictionary) override;
  // One after another, up to the first that can't be paid. Those before it stay paid.
  bool Pay(IPayer* payer);
};

}  // namespace Morvik
