#include "projects/skelvane/map/PlacesWorked.h"

#include <utility>

#include "combat/interaction/IActor.h"
#include "combat/interaction/InteractiveSimpleProcessor.h"
#include "data/statistics/IStatistics.h"
#include "engine/objects/Type.h"

namespace Morvik {

void PlacesWorked::WhenCreated() {
  if (!processor) return;
  processor->onDeltaCallback.Add(
      this, [this](const std::string& playerId, float share) { shares_[playerId] += share; });
  processor->onComplete.Add(this, &PlacesWorked::OnComplete);
}

void PlacesWorked::OnComplete(const std::vector<Ref<IActor>>&) {
  constexpr float least = 0.05f;  // less was only a try
  for (const auto& [playerId, share] : std::exchange(shares_, {})) {
    if (share >= least) Statistics()->IncrementStat(playerId, stat.referenceId, 1);
  }
}

void PlacesWorked::Describe(engine::Type& type) {
  type.Field("processor", &PlacesWorked::processor);
  type.Field("stat", &PlacesWorked::stat);
}
ENGINE_TYPE(PlacesWorked)

}  // namespace Morvik
