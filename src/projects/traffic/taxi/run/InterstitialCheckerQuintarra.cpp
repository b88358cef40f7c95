/*
 * Lets adverts and the rating prompt through by the current scene level. With the default minLevel
 * of 2, Check first passes at 3; the rating helper runs at 20, then at 25, 30 and so on. Without
 * level data neither does.
 */
#include "projects/traffic/taxi/run/InterstitialCheckerQuintarra.h"

#include "core/services/ExtensionsBase.h"
#include "data/levels/DataLevels.h"
#include "engine/objects/Type.h"

namespace Morvik {

bool InterstitialCheckerQuintarra::Check(IPayer*) {
  // Kept once found; a failed lookup is tried again at the next check.
  if (!levels_) levels_ = ExtensionsBase::GetDatas<DataLevels>(ReferenceType::Scenes);
  return levels_ && levels_->Current() > minLevel;
}

void InterstitialCheckerQuintarra::Describe(engine::Type& type) {
  type.Field("minLevel", &InterstitialCheckerQuintarra::minLevel);
}
ENGINE_TYPE(InterstitialCheckerQuintarra)

void RateUsHelperQuintarra::Init(IPayer* payer, Dictionary* dictionary) {
  constexpr int64_t first = 20, every = 5;
  auto* levels = ExtensionsBase::GetDatas<DataLevels>(ReferenceType::Scenes);
  if (levels && levels->Current() >= first && levels->Current() % every == 0)
    RateUsHelperBase::Init(payer, dictionary);
}
ENGINE_TYPE(RateUsHelperQuintarra)

}  // namespace Morvik
