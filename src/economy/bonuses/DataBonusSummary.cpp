/*
 * Combines the bonuses of several records for one stat into one factor. Init starts each info and
 * forwards its OnChanged, while the factor itself is computed afresh on each call.
 */
#include "economy/bonuses/DataBonusSummary.h"

#include "engine/objects/Type.h"

namespace Morvik {

void DataBonusSummary::Init() {
  for (DataBonusInfo* info : bonuses) {
    info->Init();
    info->OnChanged.RemoveAll(this);
    info->OnChanged.Add(this, &DataBonusSummary::Tell);
  }
}

double DataBonusSummary::Combine(bool onlyLasting) {
  // The product of several large bonuses is more than single precision holds.
  double result = 1;
  for (DataBonusInfo* info : bonuses) {
    // Skipped bonuses leave the result as it is; with no bonus counted, it is 1.
    if (onlyLasting && info->type != ReferenceType::PermatentBonuses) continue;
    const double term = addition + info->GetBonus(settingName);
    // With an addition of 1, bonuses of 0.5 and 1 give 1.5 * 2 = 3 when multiplied. With an
    // addition of 0 and multiply off they give 1 + 0.5 + 1 = 2.5.
    result = multiply ? result * term : result + term;
  }
  return result;
}

void DataBonusSummary::Describe(engine::Type& type) {
  type.Field("settingName", &DataBonusSummary::settingName);
  type.Field("bonuses", &DataBonusSummary::bonuses);
  type.Field("addition", &DataBonusSummary::addition);
  type.Field("multiply", &DataBonusSummary::multiply);
}

ENGINE_TYPE(DataBonusSummary)

}  // namespace Morvik
