#pragma once

#include "data/requirements/RequirementTimeResource.h"
#include "economy/prices/ReferencePrice.h"

namespace Morvik {

// Paid by watching an advert. Its own resource is paid when that has been watched: with an amount of -1 it
// counts the adverts.
class ReferencePriceAds : public ReferencePrice {
 public:
  std::string placementId;
  // The cooldown between two adverts.
  Ref<RequirementTimeResource> requirement = New<RequirementTimeResource>();
  // A text key, shown in place of an amount.
  std::string amountText = "label_free";

  ReferencePriceAds() = default;
  ReferencePriceAds(ReferenceType resourceType, std::string resourceId, double amount,
                    std::string placementId = "")
      : ReferencePrice(resourceType, std::move(resourceId), amount), placementId(std::move(placementId)) {}

  const std::string& PlacementId() const { return placementId; }
  void SetPlacementId(const std::string& value) { placementId = value; }
  RequirementTimeResource* Requirement() const { return requirement; }

  std::string PriceType() override { return "price.ads"; }
  std::string GetAmountString(IPayer* payer) override;
  bool Check(IPayer* payer, int64_t count) override;
  // True says only that an advert has begun. The callback hears of a refusal too.
  bool Pay(IPayer* payer, const engine::Event<bool>& callback, int64_t count) override;
  void Do(IPayer* payer, const engine::Event<bool>& callback, int64_t count) override;
  void Analitycs(IPayer*) override {}
  ReferencePriceAds* Clone() override { return New<ReferencePriceAds>(Serialize()); }

  static void Describe(engine::Type& type);
};

}  // namespace Morvik
