#include "economy/prices/ReferencePriceGeometryProgression.h"

#include <cmath>

#include "core/helpers/ExtensionMethods.h"
#include "data/records/Data.h"

namespace Morvik {

double ReferencePriceGeometryProgression::GetAmount(IPayer* payer, int64_t count) {
  const double base = ReferencePriceDependence::GetAmount(payer, 1);
  if (base == 0) return 0;  // also where the power is infinite
  const auto first = static_cast<double>(Dependence(payer));
  double sum = 0;
  // Term by term: the closed form would round some halves to the other side.
  for (int64_t i = 0; i < count && std::isfinite(sum); i++)
    sum += base * std::pow(q, first + static_cast<double>(i));
  return ExtensionMethods::Round(sum, round);
}

int64_t ReferencePriceGeometryProgression::GetMaximumCount(IPayer* payer) {
  Morvik::Data* record = GetData(payer);
  return record ? record->GetMaximumCount(this, payer) : 0;
}

void ReferencePriceGeometryProgression::Describe(engine::Type& type) {
  type.Stored("q", &ReferencePriceGeometryProgression::q);
}
ENGINE_TYPE(ReferencePriceGeometryProgression)

}  // namespace Morvik
