#pragma once

#include "economy/prices/ReferencePriceDependence.h"

namespace Morvik {

// Its amount stands in a table, at the place that the dependence names. Both ends go on for ever.
class ReferencePriceTable : public ReferencePriceDependence {
 public:
  std::vector<int64_t> amounts;

  using ReferencePriceDependence::ReferencePriceDependence;

  // Without discount.
  double GetAmount(IPayer* payer, int64_t count) override;

  static void Describe(engine::Type& type);
};

}  // namespace Morvik
