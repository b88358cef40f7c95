/*
 * Listens to the match statistics and, on the final Result, pays for the rows and sends Result on
 * to its own subscribers with the totals added. Results that aren't final go on with their rows
 * unchanged and pay nothing.
 */
#include "data/statistics/Awards.h"

#include <algorithm>
#include <cmath>

#include "core/messages/Message.h"
#include "core/services/ExtensionsBase.h"
#include "core/services/OptionalServices.h"
#include "data/profile/IProfile.h"
#include "engine/maths/Maths.h"
#include "engine/objects/Type.h"
#include "screens/hud/BattleResult.h"
#include "world/flow/ResultContext.h"

namespace Morvik {

void Awards::WhenStarted() { ExtensionsBase::AddSubscriber(StaticType::Statistics, this); }

void Awards::Reaction(Message message, const Params& parameters) {
  if (message != Message::Result) return;
  const bool isFinal = parameters.Get<bool>();
  Rows rows = parameters.Get<Rows>();
  if (isFinal) rows = CalculateResultParams(std::move(rows));
  Event(Message::Result, {isFinal, parameters.Get<BattleResult>(), rows, parameters.Get<ResultContext>()});
}

const AwardParameter* Awards::Find(StatisticParameter parameter) const {
  const auto award = std::ranges::find(awards, parameter, &AwardParameter::parameterType);
  // None finds nothing, even if an award in the list was left at that default.
  return award == awards.end() || parameter == StatisticParameter::None ? nullptr : &*award;
}

// Each call pays the profile again, so it must run once per match.
Awards::Rows Awards::CalculateResultParams(Rows rows) {
  using engine::Maths;
  double experience = 0;
  double credits = 0;
  for (StatisticItem* row : rows) {
    const AwardParameter* award = Find(row->parameter);
    if (!award) continue;
    // Only whole units count: at 10 experience each, a row of 3.7 earns 30.
    const double units = std::trunc(row->Value());
    experience += award->experience * units;
    credits += award->credits * units;
  }
  if (auto* profile = OptionalServices::ShooterProfile()) {
    profile->AddExpa(Maths::ToInt32(experience));
    // Experience is handed over as a gain, credits as the new sum; both are rounded to an int32
    // only here, after all rows are added up.
    profile->SetCredits(Maths::ToInt32(profile->Credits() + credits));
  }
  // Added after the loop, so the totals don't earn anything themselves.
  rows.push_back(New<StatisticItem>(StatisticParameter::Experience, static_cast<float>(experience)));
  rows.push_back(New<StatisticItem>(StatisticParameter::Credits, static_cast<float>(credits)));
  return rows;
}

void Awards::Describe(engine::Type& type) { type.Field("awards", &Awards::awards); }
ENGINE_TYPE(Awards)

}  // namespace Morvik
