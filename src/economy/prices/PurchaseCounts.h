#pragma once

#include <string>

#include "data/references/RecordKeys.h"

namespace Morvik {

// How often a record was bought for each of its prices, by their ids.
class PurchaseCounts {
 public:
  int64_t Of(std::string_view priceId) const;
  void Count(std::string_view priceId) { counts_[priceId]++; }
  // For the Keys of the record. Without that key it reads as empty.
  void StandUnder(std::string_view key, RecordKeys& keys);

 private:
  engine::Map<std::string, int64_t> counts_;
};

}  // namespace Morvik
