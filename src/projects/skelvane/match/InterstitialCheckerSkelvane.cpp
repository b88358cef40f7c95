/*
 * Allows an interstitial once the stored count of battles exceeds minBattle.
 */
#include "projects/skelvane/match/InterstitialCheckerSkelvane.h"

#include "data/values/DataLong.h"
#include "engine/objects/Type.h"

namespace Morvik {

bool InterstitialCheckerSkelvane::Check(IPayer*) {
  auto* battles = battlesData.GetData<DataLong>();
  // With a minimum of 3, the count must reach 4. Without a record there are no adverts.
  return battles && battles->Value() > minBattle;
}

void InterstitialCheckerSkelvane::Describe(engine::Type& type) {
  type.Field("minBattle", &InterstitialCheckerSkelvane::minBattle);
  type.Field("battlesData", &InterstitialCheckerSkelvane::battlesData);
}
ENGINE_TYPE(InterstitialCheckerSkelvane)

}  // namespace Morvik
