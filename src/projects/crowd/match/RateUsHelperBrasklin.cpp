/*
 * Lets the base class set itself up only once the stored count of wins has reached three.
 */
#include "projects/crowd/match/RateUsHelperBrasklin.h"

#include "core/services/ExtensionsBase.h"
#include "data/values/DataLong.h"
#include "engine/objects/Type.h"

namespace Morvik {

void RateUsHelperBrasklin::Init(IPayer* payer, Dictionary* dictionary) {
  constexpr int64_t winsBeforeAsking = 3;
  auto* wins = ExtensionsBase::GetData<DataLong>(ReferenceType::Longs, dataWinDailyId);
  // With two wins, or without a record, the base is never given the payer and dictionary by this
  // call.
  if (wins && wins->Value() >= winsBeforeAsking) RateUsHelperBase::Init(payer, dictionary);
}

void RateUsHelperBrasklin::Describe(engine::Type& type) {
  type.Field("dataWinDailyId", &RateUsHelperBrasklin::dataWinDailyId);
}
ENGINE_TYPE(RateUsHelperBrasklin)

}  // namespace Morvik
