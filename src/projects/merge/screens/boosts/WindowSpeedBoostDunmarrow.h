#pragma once

#include <string>

#include "ui/windows/Window.h"

namespace engine {
class Slider;
class TextGraphic;
}  // namespace engine

namespace Morvik {

class AdvertWait;
class DataTimeBonus;
class IUIItem;
class ReferenceRewardUniversal;

// Sells the boost of speed and shows how long it still lasts.
class WindowSpeedBoostDunmarrow : public Window {
 public:
  std::string bonusId = "timeBonuses.speedboost";
  Ref<engine::Button> adsButton;
  Ref<engine::Button> priceButton;
  Ref<engine::Transform> priceAdsPlacement;
  Ref<engine::Transform> pricePlacement;
  Ref<AdvertWait> adsWait;  // until the next one for an advert
  // What the boost does, or that it can't last any longer.
  Ref<engine::TextGraphic> message;
  Ref<engine::TextGraphic> textTimer;
  Ref<engine::Slider> timeProgress;

  static void Describe(engine::Type& type);

 protected:
  void WhenStarted() override;
  void AfterShow(const Params& parameters) override;
  void AfterHide(const Params& parameters) override;

 private:
  void ShowPrices();
  void UpdateInfo();
  Routine UpdateRoutine();
  void SpareGuideTheWait();
  void TweenADSButton();
  void TweenPriceButton();
  void OnAdsButtonClick();
  void AfterAdvert(bool result);
  void OnPriceButtonClick();
  // The guide makes a present of the one boost that it asks for.
  bool IsPresent();
  void AfterBuy(bool isPresent);

  Link<DataTimeBonus> dataTimeBonus_;
  Ref<ReferenceRewardUniversal> notice_;  // of the last purchase; it waits until this window has closed
  Ref<IUIItem> adsPriceView_, priceView_;
  Routine timerRoutine_;
};

}  // namespace Morvik
