/*
 * Draws one field of a wheel by its weight and leaves the granting to the caller. A field shows
 * its translated text or, without one, the usual amount.
 */
#include "economy/rewards/ReferenceRewardWeight.h"

#include "core/helpers/ExtensionMethods.h"
#include "economy/rewards/WeightedPick.h"

namespace Morvik {

std::string ReferenceRewardWeight::GetAmountString(IPayer* payer) {
  return text.empty() ? ReferenceRewardUniversal::GetAmountString(payer) : ExtensionMethods::Translate(text);
}

void ReferenceRewardWeight::Describe(engine::Type& type) {
  type.Field("weight", &ReferenceRewardWeight::weight);
  type.Field("text", &ReferenceRewardWeight::text);
}
ENGINE_TYPE(ReferenceRewardWeight)

ReferenceRewardWeight* ReferenceRewardsWeight::GetOne() {
  std::vector<float> weights;
  // Pushed in the order of the items, so the picked place fits them. Weights of 1 and 3 give
  // chances of 25% and 75%.
  for (ReferenceRewardWeight* reward : items) weights.push_back(static_cast<float>(reward->weight));
  const int32_t picked = WeightedPick(weights);
  return picked < 0 ? nullptr : items[picked].Get();
}

ENGINE_TYPE(ReferenceRewardsWeight)

}  // namespace Morvik
