/*
 * Stands between the ad rotation and one provider, which is looked up by staticType on each call
 * and not kept. Init links the two player counters: a change of the budget rewrites count and
 * refills Current, and a change of the order is passed on through OnChangeOrder. Until Init has
 * found the order record, Order answers 0.
 */
#include "services/ads/AdsMediationSettings.h"

#include "core/services/ExtensionsBase.h"
#include "core/services/OptionalServices.h"
#include "data/values/DataLong.h"
#include "engine/objects/Type.h"
#include "services/ads/IADS.h"

namespace Morvik {

IADS* AdsMediationSettings::Instance() const { return OptionalServices::ByKey<IADS>(staticType); }

int64_t AdsMediationSettings::Order() const { return order_ ? order_->Value() : 0; }

void AdsMediationSettings::Init() {
  const auto follow = [this](const std::string& id, void (AdsMediationSettings::*listener)()) {
    auto* record = ExtensionsBase::GetData<DataLong>(ReferenceType::Longs, id);
    if (!record) return record;
    // Removing first keeps a repeated Init from subscribing the same listener twice.
    record->OnChangedItem.Remove(this, listener);
    record->OnChangedItem.Add(this, listener);
    return record;
  };
  budget_ = follow(dataLongId, &AdsMediationSettings::OnChangeLong);
  order_ = follow(dataLongOrderId, &AdsMediationSettings::OnChangeOrderReaction);
  // Applies the value already stored. Without a budget record, Current still starts from count,
  // which is 1 by default.
  OnChangeLong();
  if (IADS* provider = Instance()) provider->Init();
}

void AdsMediationSettings::OnChangeLong() {
  // A change in the middle of a turn restarts it: with count 3 and Current 1, a new budget of 5
  // makes both 5.
  if (budget_) count = budget_->Value();
  Current = count;
}

bool AdsMediationSettings::AdAvailable(const std::string& placementId) {
  IADS* provider = Instance();
  return provider && provider->AdAvailable(placementId);
}

void AdsMediationSettings::ShowAds(const std::string& placementId, const engine::Event<bool>& action) {
  IADS* provider = Instance();
  // A missing provider is answered with false at once, so the caller isn't left waiting.
  provider ? provider->ShowAds(placementId, action) : action(false);
}

void AdsMediationSettings::StopAds(const std::string& placementId) {
  if (IADS* provider = Instance()) provider->StopAds(placementId);
}

void AdsMediationSettings::Describe(engine::Type& type) {
  type.Field("name", &AdsMediationSettings::name);
  type.Field("staticType", &AdsMediationSettings::staticType);
  type.Field("count", &AdsMediationSettings::count);
  type.Field("dataLongId", &AdsMediationSettings::dataLongId);
  type.Field("dataLongOrderId", &AdsMediationSettings::dataLongOrderId);
}
ENGINE_TYPE(AdsMediationSettings)

}  // namespace Morvik
