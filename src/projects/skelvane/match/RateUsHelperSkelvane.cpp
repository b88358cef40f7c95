/*
 * Measures the day's battles as the running total minus a baseline kept in data records, and hands
 * over to the base helper only when the difference is big enough.
 */
#include "projects/skelvane/match/RateUsHelperSkelvane.h"

#include "data/values/DataLong.h"
#include "engine/objects/Dictionary.h"
#include "engine/objects/Type.h"
#include "engine/scene/Client.h"

namespace Morvik {

void RateUsHelperSkelvane::Init(IPayer* payer, Dictionary* dictionary) {
  constexpr int64_t battlesBeforeAsking = 3;
  auto* total = dataBattles.GetData<DataLong>();
  auto* baselineDay = lastDayShowedLong.GetData<DataLong>();
  auto* baseline = lastDayButtlesCountLong.GetData<DataLong>();
  if (!total || !baselineDay || !baseline) return;

  const int64_t today = engine::Client::Current().clock.Local().dayOfYear;
  // Any other day number starts anew, so day 1 after day 365 does too. If the total is 12 then,
  // the baseline becomes 12, and the request gets through from 15 on.
  if (baselineDay->Value() != today) {
    baselineDay->Set(today);
    baseline->Set(total->Value());
  }
  if (total->Value() - baseline->Value() < battlesBeforeAsking) return;

  if (!dictionary) dictionary = New<Dictionary>();
  // A dictionary passed in by the caller is changed in place.
  dictionary->Set("show_reason", "battles_count_3");
  RateUsHelperBase::Init(payer, dictionary);
}

void RateUsHelperSkelvane::Describe(engine::Type& type) {
  type.Field("dataBattles", &RateUsHelperSkelvane::dataBattles);
  type.Field("lastDayShowedLong", &RateUsHelperSkelvane::lastDayShowedLong);
  type.Field("lastDayButtlesCountLong", &RateUsHelperSkelvane::lastDayButtlesCountLong);
}
ENGINE_TYPE(RateUsHelperSkelvane)

}  // namespace Morvik
