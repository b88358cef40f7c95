/*
 * Decides from the player's progress when he is interrupted: by an advert between challenges, or
 * by the request for a rating. Both read a stored number when they are asked and keep no count of
 * their own.
 */
#include "projects/traffic/launch/run/InterstitialCheckerVelkarro.h"

#include "core/debug/DebugTools.h"
#include "core/services/ExtensionsBase.h"
#include "data/values/DataLong.h"
#include "engine/objects/Type.h"
#include "projects/traffic/data/launch/DataChallengeVelkarro.h"

namespace Morvik {

bool InterstitialCheckerVelkarro::Check(IPayer*) {
  // Looked up again at each check until it is found; until then there are no adverts.
  if (!levels_) levels_ = ExtensionsBase::GetDatas<DataChallengesVelkarro>(ReferenceType::Scenes);
  return levels_ && levels_->Current() > minLevel;
}

void InterstitialCheckerVelkarro::Describe(engine::Type& type) {
  type.Field("minLevel", &InterstitialCheckerVelkarro::minLevel);
}
ENGINE_TYPE(InterstitialCheckerVelkarro)

void RateUsHelperVelkarro::Init(IPayer* payer, Dictionary* dictionary) {
  auto* passed = longsBattleCount.referenceId.empty() ? nullptr : longsBattleCount.GetData<DataLong>();
  DebugTools::Log(nullptr, DebugSubject::PROG, "Challenges passed: {0}", passed ? passed->Value() : 0);
  // With 6, the request comes at 6 and 12 but not at 0 or 7. The test for a positive number must
  // stay ahead of the remainder, which can't be taken by zero.
  if (passed && showBattlesCount > 0 && passed->Value() >= showBattlesCount &&
      passed->Value() % showBattlesCount == 0)
    RateUsHelperBase::Init(payer, dictionary);
}

void RateUsHelperVelkarro::Describe(engine::Type& type) {
  type.Field("longsBattleCount", &RateUsHelperVelkarro::longsBattleCount);
  type.Field("showBattlesCount", &RateUsHelperVelkarro::showBattlesCount);
}
ENGINE_TYPE(RateUsHelperVelkarro)

}  // namespace Morvik
