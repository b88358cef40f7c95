/*
 * Keeps the unpaid part of a reward in a record of its own and lowers it as parts are paid. Keep
 * and Add write that record and ask for the profile to be saved, Do takes a payment off it, and
 * PayAll turns what is left into payments.
 */
#include "economy/rewards/OwedReward.h"

#include "core/services/ExtensionsBase.h"
#include "data/profile/ProfileBase.h"
#include "economy/resources/DataResource.h"
#include "economy/resources/DataResources.h"

namespace Morvik {

namespace {

constexpr std::string_view owedSuffix = ".owed";

DataResource* OwedRecord(const std::string& resourceId) {
  return ExtensionsBase::GetData<DataResource>(ReferenceType::Resources,
                                               resourceId + std::string(owedSuffix));
}

}  // namespace

void OwedReward::Do(IPayer* payer, const engine::Event<bool>& callback, int64_t count) {
  // The constructor negated the reward, so this lowers the record: with 50 owed, a payment of 20
  // has an amount of -20 and leaves 30.
  if (DataResource* owed = OwedRecord(ResourceId())) owed->Increment(amount);
  ReferencePriceResource::Do(payer, callback, count);
}

void OwedReward::Keep(const std::string& resourceId, double reward) {
  if (DataResource* owed = OwedRecord(resourceId)) owed->Set(reward);
  ProfileBase::SaveCurrentSoon();
}

void OwedReward::Add(const std::string& resourceId, double reward) {
  // Without a record nothing is kept and no save is asked for.
  if (DataResource* owed = OwedRecord(resourceId)) Keep(resourceId, owed->Value() + reward);
}

void OwedReward::PayAll(IPayer* payer) {
  auto* resources = ExtensionsBase::GetDatas<DataResources>(ReferenceType::Resources);
  if (!resources) return;
  for (DataResource* owed : resources->ItemsOf<DataResource>()) {
    const std::string id = owed->ReferenceId();
    // For "resources.gold.owed" the payment goes to "resources.gold". Being an OwedReward, it also
    // takes its amount off this record when Do runs.
    if (id.ends_with(owedSuffix) && owed->Value() > 0)
      New<OwedReward>(id.substr(0, id.size() - owedSuffix.size()), owed->Value())->Pay(payer, {}, 1);
  }
}

}  // namespace Morvik
