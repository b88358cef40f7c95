#pragma once

#include <string>
#include <vector>

#include "services/ads/interstitials/InterstitialFrequenceSettings.h"

namespace Morvik {

// The frequencies of all placements.
struct InterstitialFrequenceSystem {
  std::vector<InterstitialFrequenceSettings> settings = {{}};  // of two with one id the later counts

  // By the entry of the placement, else by "common".
  bool Check(const std::string& placement);

  static void Describe(engine::Type& type);
};

}  // namespace Morvik
