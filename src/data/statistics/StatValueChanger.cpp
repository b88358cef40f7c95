/*
 * Scales an amount reported by the scene and adds it to the player's stat; with a worth of 100, a
 * delta of 0.25 counts 25.
 */
#include "data/statistics/StatValueChanger.h"

#include "data/statistics/IStatistics.h"
#include "engine/objects/Type.h"

namespace Morvik {

void StatValueChanger::Increment(const std::string& playerId, double delta) {
  // Without a statistics service the count is dropped.
  if (IStatistics* statistics = Statistics())
    statistics->IncrementStat(playerId, stat.referenceId, delta * worth);
}

void StatValueChanger::Describe(engine::Type& type) {
  type.Field("stat", &StatValueChanger::stat);
  type.Field("worth", &StatValueChanger::worth);
  type.Method("Increment", &StatValueChanger::Increment);
}
ENGINE_TYPE(StatValueChanger)

}  // namespace Morvik
