#pragma once

#include "economy/prices/ReferencePriceAds.h"
#include "projects/traffic/screens/garage/WindowCarTraffic.h"
#include "projects/traffic/screens/pieces/LevelDisabler.h"

namespace Morvik::UI::TRAFFIC {

// A new car, to be had for an advert. One that is the player's can be driven at once.
class WindowBuyTraffic : public WindowCarTraffic {
 public:
  Ref<RareDecorController> decorController = New<RareDecorController>();
  Ref<engine::TextGraphic> textCaption;
  std::string captionKey = "caption_new_car";  // with a place for the rarity
  Ref<engine::TextGraphic> textCarName;
  Ref<engine::Button> buttonBuy;
  Ref<engine::Button> buttonSkip;
  Ref<engine::Button> buttonSelect;
  Ref<ReferencePriceAds> buyADSPrice = New<ReferencePriceAds>();

  void Reaction(Message message, const Params& parameters) override;

  static void Describe(engine::Type& type);

 protected:
  void WhenStarted() override;
  void AfterShow(const Params& parameters) override;

 private:
  void UpdateData();
  void UpdateButtons();
  void Buy(bool select);
  void OnBuyClick() { Buy(false); }
  void OnSelectClick();
  void OnSkipClick() { Close(); }
};

}  // namespace Morvik::UI::TRAFFIC
