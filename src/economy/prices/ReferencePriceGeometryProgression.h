#pragma once

#include "economy/prices/ReferencePriceDependence.h"

namespace Morvik {

// Each further one costs `q` times as much as the one before.
class ReferencePriceGeometryProgression : public ReferencePriceDependence {
 public:
  double q = 0;

  using ReferencePriceDependence::ReferencePriceDependence;

  double Q() const { return q; }
  void SetQ(double value) { q = value; }

  std::string PriceType() override { return "price.resource.geometryProgression"; }
  // The next `count` together.
  double GetAmount(IPayer* payer, int64_t count) override;
  bool Check(IPayer* payer, int64_t count) override { return CanAfford(payer, count); }
  int64_t GetMaximumCount(IPayer* payer) override;

  static void Describe(engine::Type& type);
};

}  // namespace Morvik
