/*
 * Looks up purchase counts and moves them between the map and a nested dictionary of the stored
 * record.
 */
#include "economy/prices/PurchaseCounts.h"

namespace Morvik {

int64_t PurchaseCounts::Of(std::string_view priceId) const {
  const int64_t* count = counts_.find(priceId);
  return count ? *count : 0;
}

void PurchaseCounts::StandUnder(std::string_view key, RecordKeys& keys) {
  if (!keys.IsReading()) {
    auto* stored = New<Dictionary>();
    for (const auto& [priceId, count] : counts_) stored->Set(priceId, count);
    return keys.Write(key, stored);
  }
  // Counts from before the read must not survive, even when the key is missing.
  counts_.clear();
  Dictionary* stored = keys.dictionary->Contains(key) ? keys.Inner(key) : nullptr;
  if (!stored) return;
  // A value that is no integer counts as 0.
  for (const auto& [priceId, count] : *stored) counts_.set(priceId, count.Integer().value_or(0));
}

}  // namespace Morvik
