/*
 * Rolls random rewards, singly or as a table. A row tests its chance, draws an amount and repeats
 * its result `count` times. The table either picks one row by weight or asks each row in turn, and
 * hands back the results without paying them.
 */
#include "economy/rewards/ReferenceRewardRandom.h"

#include "economy/rewards/WeightedPick.h"
#include "engine/maths/Maths.h"
#include "engine/objects/Text.h"
#include "engine/scene/Client.h"

namespace Morvik {

bool ReferenceRewardRandom::Check(IPayer*, int64_t) {
  // With a probability of 0.25 a draw of 0.1 passes and one of 0.25 fails.
  return engine::Client::Current().random.Float(0, 1) < probability;
}

double ReferenceRewardRandom::GetAmount(IPayer*, int64_t) {
  // From 5 to 10, a fraction of 0.4 gives 5 + 0.4 * 5 = 7.
  return engine::Maths::Round(minAmount +
                              engine::Client::Current().random.Fraction() * (maxAmount - minAmount));
}

std::string ReferenceRewardRandom::GetAmountString(IPayer*) {
  // Built from the limits alone, so showing it makes no draw.
  return minAmount == maxAmount ? engine::ToText(maxAmount)
                                : engine::Text::Format("{0}-{1}", minAmount, maxAmount);
}

std::vector<Ref<IPrice>> ReferenceRewardRandom::RewardResult(IPayer* payer,
                                                             const engine::Event<bool>& callback,
                                                             int64_t units) {
  std::vector<Ref<IPrice>> results;
  // A count of 0 or less leaves the results empty.
  for (int64_t i = 0; i < count; i++) {
    for (IPrice* result : ReferenceRewardUniversal::RewardResult(payer, callback, units))
      results.push_back(result);
  }
  return results;
}

void ReferenceRewardRandom::Describe(engine::Type& type) {
  type.Stored("probability", &ReferenceRewardRandom::probability);
  type.Stored("minAmount", &ReferenceRewardRandom::minAmount);
  type.Stored("maxAmount", &ReferenceRewardRandom::maxAmount);
  type.Stored("count", &ReferenceRewardRandom::count);
}
ENGINE_TYPE(ReferenceRewardRandom)

std::vector<Ref<IPrice>> ReferenceRewardsRandom::Pay(IPayer* payer) {
  if (weight) {
    const int32_t picked = PaySimple(payer);
    // The pick has already used the probability as weight, and -1 means there was no row to pick.
    return picked < 0 ? std::vector<Ref<IPrice>>() : items[picked]->RewardResult(payer, {}, 1);
  }
  std::vector<Ref<IPrice>> results;
  for (ReferenceRewardRandom* row : items) {
    for (IPrice* result : row->RewardResult(payer, {}, 1)) results.push_back(result);
  }
  return results;
}

int32_t ReferenceRewardsRandom::PaySimple(IPayer*) {
  std::vector<float> weights;
  // One weight per row in the order of the items, so the picked place is also an index into them.
  // They needn't add up to 1: of 1 and 3, the second row has three chances in four.
  for (ReferenceRewardRandom* row : items) weights.push_back(row->probability);
  return WeightedPick(weights);
}

void ReferenceRewardsRandom::Describe(engine::Type& type) {
  type.Field("weight", &ReferenceRewardsRandom::weight);
}
ENGINE_TYPE(ReferenceRewardsRandom)

}  // namespace Morvik
