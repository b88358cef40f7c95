#pragma once

#include <optional>
#include <string>
#include <vector>

#include "economy/prices/ReferencePriceAds.h"
#include "ui/views/UIAnimationEvent.h"
#include "ui/views/UTView.h"
#include "ui/windows/PanelBase.h"

namespace engine {
class Button;
class Image;
class Rectangle;
class TextGraphic;
}  // namespace engine

namespace Morvik {

class ColorGetter;
class DataAction;
class ItemPrice;
class SoundGetter;

// The panel of the workshop's gift, which the player takes for an advert once its cooldown is over.
class PanelGiftInfo : public PanelBase {
 public:
  std::vector<Ref<ItemPrice>> giftItems;  // the first shows the reward, as a hidden one until it is ready
  Ref<engine::Rectangle> timerPlace, getLabelPlace;  // shown while he waits, and when it is ready
  Ref<engine::TextGraphic> timeLeftText;
  Ref<engine::TextGraphic> messageText;
  std::string soonReadyMessageKey = "message_gift_soon_ready", readyMessageKey = "message_gift_ready";
  Ref<engine::TextGraphic> labelMessageText;
  std::string soonReadyLabelKey = "label_gift_soon_ready", readyLabelKey = "label_gift_ready";
  Ref<engine::Button> buttonGet;
  Ref<engine::Image> buttonBG;  // in one of these two colours
  Ref<ColorGetter> timerColor, getColor;
  Ref<UTView> viewButton;
  Ref<ReferencePriceAds> adsPrice = New<ReferencePriceAds>();
  Ref<SoundGetter> soundADS;

  static void Describe(engine::Type& type);

 protected:
  void WhenStarted() override;
  void WhenDisabled() override;
  void AfterShow(const Params& parameters) override;
  void OnViewEnds(UTView* ended, UIAnimationEvent event) override;

 private:
  bool IsReady();
  void UpdateGiftInfo();
  void UpdateRewardItems();
  void UpdateButtons();
  Routine CountDown();
  void AfterAdsTween();
  void AfterPay(bool watched);
  void OnFinal(DataAction* gift);

  Link<DataAction> dataGift_;
  std::optional<bool> lastReadyState_;  // as it was last drawn
  Routine timerRoutine_;
};

}  // namespace Morvik
