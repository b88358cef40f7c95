/*
 * Keeps one balance and turns payments, rewards and backend updates into changes of it. They all
 * end in Change, which limits the number, remembers the one before and tells the resources that
 * follow this one; Send comes after that. Increment also keeps the score, while Set leaves it
 * alone.
 */
#include "economy/resources/DataResource.h"

#include <algorithm>
#include <cmath>
#include <limits>

#include "economy/prices/IPrice.h"
#include "economy/resources/InventoryItem.h"

namespace Morvik {

namespace {

// An infinite amount could neither be paid with nor saved, so a sum stays at the largest number.
double Finite(double sum, double before) {
  // The clamp would let a NaN through, since its comparisons with one are false.
  if (std::isnan(sum)) return before;
  constexpr double most = std::numeric_limits<double>::max();
  return std::clamp(sum, -most, most);
}

}  // namespace

void DataResource::SetDefaults() {
  // Written directly, so a default neither reaches the followers nor counts as a gain.
  if (ReferenceResource* reference = Reference()) value_ = reference->defaultValue;
}

void DataResource::Change(double value) {
  prevValue_ = std::exchange(value_, Finite(value, value_));
  amountChanged_(this);
}

void DataResource::Increment(double delta) {
  // This must precede Change, as it needs the old amount. With a score of 0 and an amount of 50, a
  // gain of 10 makes the score 60; a loss of 20 after that leaves it at 60.
  SetScore(Finite(std::max(Score() + std::max(delta, 0.0), value_ + delta), Score()));
  Change(value_ + delta);
  Send();
}

void DataResource::Set(double value) {
  Change(value);
  if (value_ != prevValue_) Send();
}

void DataResource::Set(const Params& parameters) {
  const InventoryItem item(parameters);
  if (std::optional<double> uses = item.Number("RemainingUses")) {
    Set(*uses);
  } else if (!item.Exists() || parameters.Count<double>() > 0) {
    // An item without a sound count gets here only if a double was passed beside it.
    Set(parameters.Get<double>());
  }
}

void DataResource::FollowSources() {
  ReferenceResource* reference = followsSources_ ? nullptr : Reference();
  if (!reference) return;
  // Set only once a reference is found, so a call that came too early can be repeated.
  followsSources_ = true;
  for (ReferenceGetter& getter : reference->incrementSources) {
    auto* source = getter.GetData<DataResource>();
    // Following itself, a resource would answer its own gain with another one, without end.
    if (source && source != this) source->amountChanged_.Add(this, &DataResource::IncrementFromSource);
  }
}

void DataResource::IncrementFromSource(DataResource* source) {
  // Only a rise is passed on: from 10 to 15 adds 5, while spending at the source takes nothing
  // away here.
  if (source->prevValue_ < source->value_) Increment(source->value_ - source->prevValue_);
}

bool DataResource::CheckPay(IPrice* price, IPayer* payer, int64_t count) {
  return price->GetAmount(payer, count) <= value_;
}

bool DataResource::Pay(IPrice* price, IPayer* payer, int64_t count) {
  Increment(-price->GetAmount(payer, count));
  return true;
}

bool DataResource::Reward(IPrice* price, IPayer* payer, int64_t) {
  Increment(price->GetAmount(payer, 1));
  return true;
}

int64_t DataResource::GetMaximumCount(IPrice* price, IPayer* payer) {
  constexpr int64_t most = 100'000;  // a price of nothing has no end
  int64_t affordable = 0;
  int64_t tooMany = 1;
  // Doubles until a count is too dear. If 10 can be paid, then 1, 2, 4 and 8 pass and 16 fails.
  while (CheckPay(price, payer, tooMany)) {
    if (tooMany == most) return most;
    affordable = std::exchange(tooMany, std::min(tooMany * 2, most));
  }
  // Here `affordable` can be paid, or is 0, and `tooMany` can't. Between 8 and 16 it tries 12, 10
  // and 11, and ends with 10.
  while (tooMany - affordable > 1) {
    const int64_t middle = (affordable + tooMany) / 2;
    (CheckPay(price, payer, middle) ? affordable : tooMany) = middle;
  }
  return affordable;
}

void DataResource::Keys(RecordKeys& keys) {
  Data::Keys(keys);
  keys("value", value_);
}

}  // namespace Morvik
