#pragma once

#include <string>

#include "economy/prices/ReferencePriceAds.h"
#include "media/sound/SoundGetter.h"
#include "ui/windows/UTWindow.h"

namespace engine {
class Button;
class Image;
}  // namespace engine

namespace Morvik::UI::CORVANDEL {

// Offers to go on after the player's crowd has fallen, for an advert and only for some seconds. Then the
// match ends.
class WindowReviveCorvandel : public UTWindow {
 public:
  Ref<engine::Button> buttonRevive;
  Ref<engine::Image> imageFillRevive;  // the time that is left
  float reviveTime = 5;                // seconds
  std::string afterReviveTextKey = "message_return_battle";
  Ref<ReferencePriceAds> adsRevivePrice = New<ReferencePriceAds>();
  Ref<SoundGetter> soundOnRevive;

  static void Describe(engine::Type& type);

 protected:
  void WhenStarted() override;
  void AfterShow(const Params& parameters) override;
  void AfterHide(const Params& parameters) override;

 private:
  Routine UpdateReviveTimer();
  void OnRevive();
  void AfterPay(bool result);

  Routine revivePlay_;
  bool isWatching_ = false;  // an advert, during which the time stands still
};

}  // namespace Morvik::UI::CORVANDEL
