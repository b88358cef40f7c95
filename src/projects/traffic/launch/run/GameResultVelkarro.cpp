/*
 * Turns the outcome of an attempt into statistics, and these into rewards. The constructor does it
 * in a fixed order: first the statistics are set, then the rewards are asked for, and last the
 * advert reward is worked out from the first of them. GetReward then pays from the two lists that
 * the constructor has filled.
 */
#include "projects/traffic/launch/run/GameResultVelkarro.h"

#include "core/services/ExtensionsBase.h"
#include "data/statistics/IStatistics.h"
#include "economy/resources/DataResource.h"
#include "economy/rewards/ReferenceRewardUniversal.h"
#include "projects/traffic/data/launch/DataUnitVelkarro.h"

namespace Morvik {

GameResultVelkarro::GameResultVelkarro(BattleResult result, int64_t cycle, const std::string& challengeId)
    : result_(result) {
  const bool hasWon = result == BattleResult::Victory;
  IStatistics* statistics = BehaviourBase::Statistics();
  statistics->SetStat(player, hasWon ? "game.win" : "game.fail", 1);
  statistics->SetStat(player, "game.cycle." + challengeId, hasWon ? static_cast<double>(cycle) : 0);
  auto* cars = ExtensionsBase::GetDatas<DataUnitsVelkarro>(ReferenceType::Units);
  DataUnitVelkarro* car = cars ? cars->Current() : nullptr;
  // A car with a coefficient of 1.5 counts as 0.5, and one with 1 adds nothing.
  if (car) statistics->SetStat(player, "game.car", car->Coeff() - 1);
  std::vector<ReferenceGetter> getters = {{ReferenceType::Rewards, "rewards.soft"}};
  rewards_ = statistics->GetRewards(player, getters);

  const auto* factor =
      ExtensionsBase::GetData<DataResource>(ReferenceType::Resources, "resources.resultModificator");
  // Without this resource ADSCoeff stays 1. With a first reward of 200 and a factor of 3, the
  // advert pays 600.
  if (factor) ADSCoeff = factor->Value();
  const double amount = rewards_.empty() ? 0 : rewards_.front()->Amount();
  RewardsOnADS.push_back(
      New<ReferenceRewardUniversal>(ReferenceType::Resources, "resources.soft", amount * ADSCoeff));
}

void GameResultVelkarro::GetReward(IPayer* payer, const engine::Event<bool>& callback, int64_t count,
                                   bool isADS) {
  // The flag is set before paying, so a repeated call pays nothing here. A first call with isADS
  // pays both lists.
  if (!std::exchange(isPaid_, true)) {
    for (IPrice* reward : rewards_) reward->Pay(payer, callback, count);
  }
  if (isADS && !std::exchange(isAdvertPaid_, true)) {
    for (IPrice* reward : RewardsOnADS) reward->Pay(payer, callback, count);
  }
}

}  // namespace Morvik
