/*
 * Keeps a whole number that can be counted up, spent and rewarded. Set and Increment both change
 * the value, cap it and only then send it, so listeners see the capped number. Paying and
 * rewarding go through Increment, and Reset goes through Set.
 */
#include "data/values/DataLong.h"

#include <algorithm>

#include "core/helpers/ExtensionMethods.h"
#include "core/services/ExtensionsBase.h"
#include "economy/prices/IPrice.h"
#include "engine/maths/Maths.h"
#include "engine/objects/Log.h"
#include "engine/objects/Text.h"

namespace Morvik {

void DataLong::SetDefaults() {
  if (ReferenceLong* reference = Reference()) value_ = reference->defaultValue;
}

void DataLong::Set(int64_t value) {
  value_ = value;
  Clamp();
  Send();
  if (DebugEnabled)
    engine::Log::Error(ExtensionMethods::Color("Set value: ", "cyan") + engine::ToText(value_));
}

void DataLong::Set(const Params& parameters) { Set(engine::Maths::ToInt64(parameters.Get<double>())); }

void DataLong::Increment(int64_t delta) {
  // The built-in stores a wrapped sum on overflow, so the value is replaced by the limit in the
  // direction of the change.
  if (__builtin_add_overflow(value_, delta, &value_)) value_ = delta > 0 ? INT64_MAX : INT64_MIN;
  Clamp();
  Send();
}

void DataLong::Reset(IPayer*) {
  ReferenceLong* reference = Reference();
  // Without a reference the counter returns to 0.
  Set(reference ? reference->defaultValue : 0);
}

void DataLong::Clamp() {
  ReferenceLong* reference = Reference();
  // A maximum of 0 or less means no cap. With a maximum of 100, 120 becomes 100.
  if (reference && reference->maxValue > 0) value_ = std::min(value_, reference->maxValue);
  if (DebugEnabled)
    engine::Log::Error(ExtensionMethods::Color("Clamp value: ", "cyan") + engine::ToText(value_));
}

std::string DataLong::GetText() {
  ReferenceLong* reference = Reference();
  if (!reference) return engine::ToText(value_);
  // The description can place both the value and the maximum; without a reference the bare number
  // is returned.
  return engine::Text::Format(ExtensionMethods::Translate(reference->description), value_,
                              reference->maxValue);
}

void DataLong::SetScore(double score) { value_ = engine::Maths::ToInt64(score); }

bool DataLong::CheckPay(IPrice* price, IPayer* payer, int64_t count) {
  return price->GetAmount(payer, count) <= AmountValue();
}

bool DataLong::Pay(IPrice* price, IPayer* payer, int64_t count) {
  // Doesn't check the balance: call CheckPay first, or the counter can go below zero.
  Increment(engine::Maths::ToInt64(-price->GetAmount(payer, count)));
  return true;
}

bool DataLong::Reward(IPrice* price, IPayer* payer, int64_t) {
  Increment(engine::Maths::ToInt64(price->GetAmount(payer, 1)));
  return true;
}

void DataLong::Keys(RecordKeys& keys) {
  Data::Keys(keys);
  // All of it, unlike other whole numbers: it looks after itself.
  if (keys.IsReading()) {
    value_ = ExtensionsBase::Extract<int64_t>(keys.dictionary, "value");
  } else {
    keys.Write("value", value_);
  }
  keys.Write("clearVersion", ClearVersion.empty() ? engine::Value() : engine::Value(ClearVersion));
}

}  // namespace Morvik
