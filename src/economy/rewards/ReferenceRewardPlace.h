#pragma once

#include "economy/prices/ReferencePriceAds.h"
#include "economy/rewards/ReferenceRewardUniversal.h"

namespace Morvik {

// The reward for the places from `place` to `maxPlace` of a ranking.
class ReferenceRewardPlace : public ReferenceRewardUniversal {
 public:
  int64_t place = 0;
  int64_t maxPlace = 0;
  // The advert for which it is granted several times.
  Ref<ReferencePriceAds> priceAds = New<ReferencePriceAds>();

  using ReferenceRewardUniversal::ReferenceRewardUniversal;

  int64_t Place() const { return place; }
  int64_t MaxPlace() const { return maxPlace; }
  // Grants it once; always true, and nobody is called back.
  bool Get(IPayer* payer, const engine::Event<bool>& callback);
  // Grants it `count` times after an advert that was watched.
  void OnPayComplete(IPayer* payer, bool result, int32_t count) { PayTimes(payer, result, count); }
  ReferenceRewardPlace* Clone() override { return New<ReferenceRewardPlace>(Serialize()); }

  static void Describe(engine::Type& type);
};

// The rewards of one ranking.
class ReferenceRewardsPlace
    : public ReferenceCollectionOf<ReferenceRewardPlace, ReferenceType::RewardsPlace> {
 public:
  // By their first places; of two with the same one the later counts. It stays as it is first built.
  const engine::Map<int64_t, Ref<ReferenceRewardPlace>>& ItemsByPlace();
  // The one that begins at this place, else the first that covers it, else none.
  ReferenceRewardPlace* GetByPlace(int64_t place);

 private:
  engine::Map<int64_t, Ref<ReferenceRewardPlace>> itemsByPlace_;
};

}  // namespace Morvik
