#pragma once

#include "data/references/ReferenceGetter.h"
#include "projects/samples/hub/PlayerHub.h"
#include "ui/pages/Page.h"
#include "world/flow/GameManager.h"

namespace Morvik {

class InterstitialCheckerBase;
class RateUsHelperBase;

// Holds the player. It chooses the moments for a phone's adverts and for the rating: a banner from the main
// page on; after the shop an interstitial, and the question to who has bought something.
class GameManagerHub : public GameManager {
 public:
  Ref<InterstitialCheckerBase> checker;
  Ref<RateUsHelperBase> rateUs;
  ReferenceGetter bought{ReferenceType::Resources, "resources.premium"};

  IPlayer* MyPlayer() override { return me_; }
  IPlayer* CreatePlayer(Dictionary* data) override { return New<Samples::PlayerHub>(*data); }
  IInterstitialChecker* InterstitialChecker() override;
  void Reaction(Message message, const Params& parameters) override;

  static void Describe(engine::Type& type);

 private:
  Ref<Samples::PlayerHub> me_ = New<Samples::PlayerHub>();
  Page page_ = Page::None;
};

}  // namespace Morvik
