#include "projects/skelvane/map/PlacesWorked.h"

#include "combat/interaction/InteractiveSimpleProcessor.h"
#include "data/statistics/IStatistics.h"
#include "engine/objects/Type.h"

namespace Morvik {

void PlacesWorked::WhenCreated() {
  if (processor) processor->onDeltaCallback.Add(this, &PlacesWorked::OnWork);
}

void PlacesWorked::OnWork(const std::string& playerId, float share) {
  constexpr float least = 0.05f;  // less was only a try
  float& done = shares_[playerId];
  const bool countsAlready = done >= least;
  done += share;
  if (!countsAlready && done >= least) Statistics()->IncrementStat(playerId, stat.referenceId, 1);
}

void PlacesWorked::Describe(engine::Type& type) {
  type.Field("processor", &PlacesWorked::processor);
  type.Field("stat", &PlacesWorked::stat);
}
ENGINE_TYPE(PlacesWorked)

}  // namespace Morvik
