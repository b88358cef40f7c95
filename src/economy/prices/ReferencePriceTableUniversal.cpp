/*
 * Lets the count choose one of several whole prices, which then gives the amount by its own rule.
 */
#include "economy/prices/ReferencePriceTableUniversal.h"

#include <algorithm>

#include "engine/maths/Maths.h"

namespace Morvik {

ReferencePriceResource* ReferencePriceTableUniversal::GetPrice(int32_t index) {
  if (prices.empty()) return nullptr;
  // With four prices, index 9 gives the last and -2 the first.
  return prices[std::clamp<int64_t>(index, 0, std::ssize(prices) - 1)];
}

double ReferencePriceTableUniversal::GetAmount(IPayer* payer, int64_t count) {
  // The count is used as an index from 0, so a count of 1 picks the second price. That price is
  // asked for one, not for the count.
  ReferencePriceResource* price = GetPrice(engine::Maths::ToInt32(static_cast<double>(count)));
  return price ? price->GetAmount(payer, 1) : 0;
}

void ReferencePriceTableUniversal::Describe(engine::Type& type) {
  type.Field("prices", &ReferencePriceTableUniversal::prices);
}
ENGINE_TYPE(ReferencePriceTableUniversal)

}  // namespace Morvik
