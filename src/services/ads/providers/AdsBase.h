#pragma once

#include <vector>

#include "core/services/StaticBehaviour.h"
#include "services/ads/IADS.h"

namespace Morvik {

class AdsPlacementBase;

// Base of the providers that work through placements. It tells analytics of the life of each request.
class AdsBase : public StaticBehaviour, public virtual IADS {
 public:
  std::string iOSId, androidId;
  bool debug = false;
  std::vector<Ref<AdsPlacementBase>> placementsList;  // of two with one id the later counts
  engine::Event<std::string, bool> OnAdsComplete;     // each result of each placement

  void Init() override;
  // Only the first result reaches the callback, and none once the placement is asked anew.
  void ShowAds(const std::string& placementId, const engine::Event<bool>& action) override;
  bool AdAvailable(const std::string& placementId) override;
  void StopAds(const std::string& placementId) override;

  virtual std::string LogicType() { return "AppLovin"; }
  virtual AdsPlacementBase* GetPlacement(const std::string& placementId);

  static void Describe(engine::Type& type);

 protected:
  void SenAnalytics(const std::string& eventName, AdsPlacementBase* placement, const std::string& result);
};

}  // namespace Morvik
