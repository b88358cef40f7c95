#pragma once

#include <vector>

#include "core/services/StaticBehaviour.h"
#include "engine/objects/Type.h"
#include "services/ads/IADS.h"
#include "services/ads/IdSetting.h"
#include "services/ads/RequestADSType.h"

namespace Morvik {

class AdsMediationSettings;
class IInterstitialChecker;
class InterstitialAdsHelper;

// Every advert goes through here. Its providers take turns, each for as many shows as its budget says; one
// without an advert is passed over.
class AdsContainer : public StaticBehaviour, public virtual IADS {
 public:
  std::vector<Ref<AdsMediationSettings>> advertisements;  // kept in their order
  std::vector<IdSetting> ids;
  // The answer where no real adverts are shown: on a desktop and in a build with cheats.
  bool adsEditorAvailable = true;
  Ref<InterstitialAdsHelper> interstitialHelper;

  Morvik::StaticType StaticType() override { return StaticType::AdsManager; }
  void Reaction(Message message, const Params& parameters) override;

  void Init() override;
  void ShowAds(const std::string& placementId, const engine::Event<bool>& action) override;
  // Leaves the turn with the provider that has one.
  bool AdAvailable(const std::string& placementId) override;
  void StopAds(const std::string& placementId) override;

  void OnChangeOrder();
  // Empty for an unknown name.
  std::string GetId(const std::string& name, engine::Platform platform) const;
  // That of the running game; none where that offers none.
  static IInterstitialChecker* InterstitialChecker();
  // False without a game manager that says so.
  static bool IsCheatBuild();

  static void Describe(engine::Type& type);

 protected:
  void WhenStarted() override;

 private:
  void OnRequest(const std::string& placement, RequestADSType kind, bool show);
  void SkipSpent();
  void PassTurn() { current_ = (current_ + 1) % advertisements.size(); }
  void Check(engine::Faults& faults);

  size_t current_ = 0;
};

}  // namespace Morvik
