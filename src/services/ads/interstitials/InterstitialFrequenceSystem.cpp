/*
 * Picks the frequency entry for a placement and lets it count and judge the request.
 */
#include "services/ads/interstitials/InterstitialFrequenceSystem.h"

#include <ranges>

#include "engine/objects/Log.h"
#include "engine/objects/Text.h"
#include "engine/objects/Type.h"

namespace Morvik {

bool InterstitialFrequenceSystem::Check(const std::string& placement) {
  const std::string key = placement.empty() ? "common" : placement;
  for (InterstitialFrequenceSettings& entry : settings | std::views::reverse) {
    if (entry.id == key) return entry.Check();
  }
  // The fallback can't loop: "common" doesn't call itself again, so without such an entry the
  // answer is false.
  engine::Log::Warning(engine::Text::Format("Can't find placement: {0}", key));
  return key != "common" && Check("common");
}

void InterstitialFrequenceSystem::Describe(engine::Type& type) {
  type.Field("settings", &InterstitialFrequenceSystem::settings);
}

}  // namespace Morvik
