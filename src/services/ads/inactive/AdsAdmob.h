/*
 * Pairs the game's placement names with the network's ids for Android and iOS, as plain data.
 */
#pragma once

#include <vector>

#include "services/ads/AdType.h"
#include "services/ads/inactive/AdsInactive.h"

namespace Morvik {

struct AdsAdmobPlacement {
  std::string placementId;
  std::string admobAndroidId, admobIosId;
  AdType type = AdType::Rewarded;
  // Has no effect on AdAvailable, which AdsInactive answers with false whatever is set here.
  bool available = true;

  static void Describe(engine::Type& type);
};

// Keeps the ids that a build has at this network.
class AdsAdmob : public AdsInactive {
 public:
  std::string iOSId, androidId;
  std::vector<AdsAdmobPlacement> placementsList;

  // The return type needs its namespace, since the method hides the enum's name within the class.
  Morvik::StaticType StaticType() override { return StaticType::AdsAdmob; }
  void ShowAds(const std::string&, const engine::Event<bool>&) override;

  static void Describe(engine::Type& type);
};

}  // namespace Morvik
