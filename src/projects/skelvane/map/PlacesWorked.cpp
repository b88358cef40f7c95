/*
 * Adds up each player's share of the work on one processor and, when the work is complete, raises
 * a statistic by one for each player whose total is large enough. WhenCreated hooks into the
 * processor, whose deltas fill `shares_`. Either OnComplete or Forget ends a round, and both leave
 * the tally empty for the next one.
 */
#include "projects/skelvane/map/PlacesWorked.h"

#include <utility>

#include "combat/interaction/IActor.h"
#include "combat/interaction/InteractiveSimpleProcessor.h"
#include "combat/interaction/LocalUnit.h"
#include "data/statistics/IStatistics.h"
#include "engine/objects/Type.h"
#include "projects/skelvane/match/MatchNews.h"
#include "units/controllers/IUnitController.h"

namespace Morvik {

namespace {

constexpr float worthCounting = 0.05f;  // of the work; less was only a try

}  // namespace

void PlacesWorked::WhenCreated() {
  if (!processor) return;
  // Shares add up over visits: two tries of 0.03 make 0.06 and count, while a single one doesn't.
  processor->onDeltaCallback.Add(
      this, [this](const std::string& playerId, float share) { shares_[playerId] += share; });
  processor->onComplete.Add(this, &PlacesWorked::OnComplete);
}

void PlacesWorked::Forget() {
  IUnitController* player = LocalUnit::Current();
  // Looked up before the tally is cleared, so that the local player is warned only if he loses
  // work that would have counted.
  const auto share = player ? shares_.find(player->Actor()->PlayerId()) : nullptr;
  if (share && *share >= worthCounting) MatchNews::WarnSurvivor("match_repair_lost");
  shares_.clear();
}

void PlacesWorked::OnComplete(const std::vector<Ref<IActor>>&) {
  // The exchange empties the tally before any statistic is raised, so the next round starts from
  // nothing.
  for (const auto& [playerId, share] : std::exchange(shares_, {})) {
    if (share >= worthCounting) Statistics()->IncrementStat(playerId, stat.referenceId, 1);
  }
}

void PlacesWorked::Describe(engine::Type& type) {
  type.Field("processor", &PlacesWorked::processor);
  type.Field("stat", &PlacesWorked::stat);
  type.Method("Forget", &PlacesWorked::Forget);
}
ENGINE_TYPE(PlacesWorked)

}  // namespace Morvik
