/*
 * Computes a reward from match stats: one weighted sum is raised by the share that a second one
 * gives. The stats have to be set before the amount is asked for, or it is 0 and an error is
 * logged. Both parameter lists are saved with the record, the stats aren't.
 */
#include "economy/rewards/ReferenceRewardStats.h"

#include "core/debug/DebugTools.h"
#include "core/services/ExtensionsBase.h"
#include "engine/maths/Maths.h"

namespace Morvik {

namespace {

void ParameterKeys(RecordKeys& keys, std::string_view key, std::vector<ParameterValue>& parameters) {
  if (!keys.IsReading()) {
    auto* list = New<engine::List>();
    for (const ParameterValue& parameter : parameters) list->values.push_back(parameter.Serialize());
    return keys.Write(key, list);
  }
  // Reading replaces the old parameters, so a missing key leaves the list empty.
  parameters.clear();
  auto* list = ExtensionsBase::Extract<engine::List>(keys.dictionary, key);
  if (!list) return;
  for (const Value& value : list->values) {
    // Entries that aren't dictionaries are skipped.
    if (auto* stored = As<Dictionary>(value.Get<engine::Object>())) parameters.emplace_back(stored);
  }
}

}  // namespace

bool ReferenceRewardStats::Get(IPayer* payer, const engine::Event<bool>&) {
  Pay(payer, {}, 1);
  return true;
}

double ReferenceRewardStats::GetAmount(IPayer*, int64_t) {
  // Adding 70 with a raising sum of 0.5 gives 70 * 1.5 = 105; without multiplying parameters the
  // factor is 1.
  if (stats_) return engine::Maths::Round(Weigh(additiveParameters) * (1 + Weigh(multiplyParameters)));
  DebugTools::Error(DebugSubject::DEV1, "Stats is null!!!");
  return 0;
}

double ReferenceRewardStats::Weigh(const std::vector<ParameterValue>& parameters) const {
  double sum = 0;
  for (const ParameterValue& parameter : parameters) {
    // A stat the player doesn't have adds nothing. stats_ must be set here, which GetAmount checks
    // first.
    if (const double* stat = stats_->find(parameter.key)) sum += *stat * parameter.value;
  }
  return sum;
}

ReferenceRewardStats* ReferenceRewardStats::Clone() {
  auto* clone = New<ReferenceRewardStats>(Serialize());
  // Serialize doesn't carry the stats, so they are handed over here. SetDictionary on either one
  // later makes a new map and leaves the other's alone.
  clone->stats_ = stats_;
  return clone;
}

void ReferenceRewardStats::Keys(RecordKeys& keys) {
  ReferenceRewardUniversal::Keys(keys);
  ParameterKeys(keys, "additiveParameters", additiveParameters);
  ParameterKeys(keys, "multiplyParameters", multiplyParameters);
}

void ReferenceRewardStats::Describe(engine::Type& type) {
  type.Field("additiveParameters", &ReferenceRewardStats::additiveParameters);
  type.Field("multiplyParameters", &ReferenceRewardStats::multiplyParameters);
  type.Stored("priceAds", &ReferenceRewardStats::priceAds);
}
ENGINE_TYPE(ReferenceRewardStats)
ENGINE_TYPE(ReferenceRewardsStats)

}  // namespace Morvik
