#pragma once

#include "economy/prices/ReferencePriceDependence.h"

namespace Morvik {

// Costs as much as the price at the place that the count names.
class ReferencePriceTableUniversal : public ReferencePriceDependence {
 public:
  std::vector<Ref<ReferencePriceResource>> prices;

  using ReferencePriceDependence::ReferencePriceDependence;

  // The nearest one for a place outside the table; none when that is empty.
  ReferencePriceResource* GetPrice(int32_t index);
  double GetAmount(IPayer* payer, int64_t count) override;
  bool Check(IPayer* payer, int64_t count) override { return CanAfford(payer, count); }

  static void Describe(engine::Type& type);
};

}  // namespace Morvik
