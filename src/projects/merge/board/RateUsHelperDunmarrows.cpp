/*
 * Lets the base class set up the rating request only once the current level settings go beyond
 * unit level 4.
 */
#include "projects/merge/board/RateUsHelperDunmarrows.h"

#include "engine/objects/Type.h"
#include "projects/merge/data/units/ReferenceSettingsLevelHelper.h"

namespace Morvik {

void RateUsHelperDunmarrows::Init(IPayer* payer, Dictionary* dictionary) {
  constexpr int64_t highestWithout = 4;
  const Ref<ReferenceSettingsLevelHelper> levelHelper = New<ReferenceSettingsLevelHelper>();
  const ReferenceSettingsUnitLevel* settings = levelHelper->CurrentSettings();
  // At 4 nothing is set up, at 5 it is; missing settings count as too early.
  if (settings && settings->maxUnitLevel > highestWithout) RateUsHelperBase::Init(payer, dictionary);
}
ENGINE_TYPE(RateUsHelperDunmarrows)

}  // namespace Morvik
