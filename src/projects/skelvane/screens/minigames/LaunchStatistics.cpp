/*
 * Sends the counts as one analytics event when the level just loaded is the Hangar, and clears
 * them after any load.
 */
#include "projects/skelvane/screens/minigames/LaunchStatistics.h"

#include "data/levels/IMapEntity.h"
#include "data/levels/MapType.h"
#include "engine/objects/Dictionary.h"
#include "projects/skelvane/map/MapEvents.h"

namespace Morvik {

void LaunchStatistics::OnLevelLoaded(const std::string& analyticsEvent, const Params& parameters) {
  auto* map = parameters.Get<IMapEntity>();
  // The payload holds either a map entity or the bare type. The test of launches also keeps the
  // division below from zero; 3 of 4 gives a percent of 0.75.
  if (launches > 0 && (map ? map->MapType() : parameters.Get<MapType>()) == MapType::Hangar) {
    auto* data = New<engine::Dictionary>();
    data->Set("successes", successes);
    data->Set("count", launches);
    data->Set("percent", static_cast<float>(successes) / static_cast<float>(launches));
    MapEvents::Report(analyticsEvent, data);
  }
  *this = {};
}

}  // namespace Morvik
