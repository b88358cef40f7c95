/*
 * Registers the farm's settings with the type system under fixed names, together with a rule that
 * lists what makes them unusable. The settings hold no records, so a request to create one raises
 * an error.
 */
#include "projects/farm/data/season/ReferenceFarm.h"

#include "engine/objects/NotImplemented.h"
#include "engine/objects/Type.h"

namespace Morvik {

IReference* ReferenceFarm::CreateItem(Dictionary*) {
  throw engine::NotImplemented("ReferenceFarm::CreateItem");
}

// Faults are gathered rather than stopping at the first, so that one pass names them all. A height
// of 0 is refused like a negative one.
void ReferenceFarm::CheckContent(engine::Faults& faults) {
  if (backgroundSize.y <= 0) faults.push_back("The farm is scaled by the height of backgroundSize");
  for (RequirementTimeResource* timer :
       {timeMarketOpens.Get(), timeDailyDouble.Get(), timeRateUs.Get(), timeChainAds.Get(), timeQuest1.Get(),
        timeQuest2.Get(), timeQuest3.Get()}) {
    // One fault is added for each timer without a name, so three such timers give three equal
    // lines.
    if (timer->timeResource.empty()) faults.push_back("Each timer of the farm needs a timeResource");
  }
}

void ReferenceFarm::Describe(engine::Type& type) {
  // The string is how a field is known outside the code. A member can be renamed freely, but its
  // string can't without changing the data too.
  type.Field("idleResultWindowDeltaTime", &ReferenceFarm::idleResultWindowDeltaTime);
  type.Field("timeMarketOpens", &ReferenceFarm::timeMarketOpens);
  type.Field("timeDailyDouble", &ReferenceFarm::timeDailyDouble);
  type.Field("timeRateUs", &ReferenceFarm::timeRateUs);
  type.Field("timeChainAds", &ReferenceFarm::timeChainAds);
  type.Field("timeQuest1", &ReferenceFarm::timeQuest1);
  type.Field("timeQuest2", &ReferenceFarm::timeQuest2);
  type.Field("timeQuest3", &ReferenceFarm::timeQuest3);
  type.Field("marketPrice", &ReferenceFarm::marketPrice);
  type.Field("dailyDoublePrice", &ReferenceFarm::dailyDoublePrice);
  type.Field("siloDoublePrice", &ReferenceFarm::siloDoublePrice);
  type.Field("chainAdsAddition", &ReferenceFarm::chainAdsAddition);
  type.Field("marketOpensAt", &ReferenceFarm::marketOpensAt);
  type.Field("expChanceDelta", &ReferenceFarm::expChanceDelta);
  type.Field("boxChanceDelta", &ReferenceFarm::boxChanceDelta);
  type.Field("seedsStartSum", &ReferenceFarm::seedsStartSum);
  type.Field("seedsDelta", &ReferenceFarm::seedsDelta);
  type.Field("seedsFirst", &ReferenceFarm::seedsFirst);
  type.Field("backgroundSize", &ReferenceFarm::backgroundSize);
  type.Rule<&ReferenceFarm::CheckContent>();
}

ENGINE_TYPE(ReferenceFarm)

}  // namespace Morvik
