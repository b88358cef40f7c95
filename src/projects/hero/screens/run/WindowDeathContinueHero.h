#pragma once

#include <string>

#include "economy/prices/ReferencePriceAds.h"
#include "ui/windows/Window.h"

namespace engine {
class Image;
class Slider;
class TextGraphic;
}  // namespace engine

namespace Morvik {

// Offers the dead hero another life for an advert, until the countdown ends.
class WindowDeathContinueHero : public Window {
 public:
  Ref<engine::Button> showADSButton;
  Ref<engine::TextGraphic> timeText;
  Ref<ReferencePriceAds> priceADS;  // none: there is no countdown
  Ref<engine::Slider> progressSlider;
  Ref<engine::Image> sliderHandle;     // shows the dead hero
  Ref<engine::Button> continueButton;  // takes a second off the countdown
  Ref<engine::Button> toMainMenuButton;
  int32_t showTime = 9;  // seconds, unless the page's payload has others
  std::string strKeyOnFail = "caption_ads_no_available";
  bool isDebug = false;  // an advert that fails counts too

  void UpdateData();
  void IncrementDeathCounter();

  static void Describe(engine::Type& type);

 protected:
  void WhenStarted() override;
  void AfterShow(const Params& parameters) override;

 private:
  Routine Wait();
  void ShowTime();
  void SetButtons(bool state);
  void OnContinueClick() { counter_ -= 1; }
  void OnADSClick();
  void OnPayed(bool state);
  void OnMainMenuClick();

  float counter_ = 0;  // seconds left
  Routine wait_;
  bool isWatching_ = false;    // an advert, during which the time stands still
  bool adsProcessed_ = false;  // only the first answer to an advert counts
};

}  // namespace Morvik
