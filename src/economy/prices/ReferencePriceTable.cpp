/*
 * Picks the price from a list by the dependence; the count plays no part.
 */
#include "economy/prices/ReferencePriceTable.h"

#include <algorithm>

namespace Morvik {

double ReferencePriceTable::GetAmount(IPayer* payer, int64_t) {
  // Clamping needs a last index of at least 0, so an empty list ends here.
  if (amounts.empty()) return 0;
  // With three amounts, a dependence of 5 reads index 2 and one of -1 reads index 0.
  return static_cast<double>(amounts[std::clamp<int64_t>(Dependence(payer), 0, std::ssize(amounts) - 1)]);
}

void ReferencePriceTable::Describe(engine::Type& type) {
  type.Field("amounts", &ReferencePriceTable::amounts);
}
ENGINE_TYPE(ReferencePriceTable)

}  // namespace Morvik
