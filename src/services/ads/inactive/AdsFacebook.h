/*
 * Maps each placement name of the game to one network id per platform, without ids for the whole
 * app.
 */
#pragma once

#include <vector>

#include "services/ads/AdType.h"
#include "services/ads/inactive/AdsInactive.h"

namespace Morvik {

struct AdsFacebookPlacement {
  std::string placementId;
  std::string facebookPlacementId, facebookPlacementIOsId;
  AdType type = AdType::Rewarded;
  // Setting this doesn't make a placement available: the inherited AdAvailable ignores the list
  // and returns false.
  bool available = true;

  static void Describe(engine::Type& type);
};

// Keeps the ids that a build has at this network.
class AdsFacebook : public AdsInactive {
 public:
  std::vector<AdsFacebookPlacement> placementsList;

  Morvik::StaticType StaticType() override { return StaticType::AdsFacebook; }
  void ShowAds(const std::string&, const engine::Event<bool>&) override;

  static void Describe(engine::Type& type);
};

}  // namespace Morvik
