#pragma once

#include "ui/windows/Window.h"

namespace engine {
class Button;
class TextGraphic;
}  // namespace engine

namespace Morvik {

class DataSlots;
class IUIItem;

// Offers the gold that the track has earned while the game was closed: doubled for an advert, tripled for
// gems, or plain by closing the window.
class WindowOfflineEarningDunmarrow : public Window {
 public:
  Ref<engine::TextGraphic> txtMoneyAmount;
  Ref<engine::Button> btnADS, btnGem;
  Ref<engine::Transform> cntADSButton, cntGemButton;  // of their prices
  int32_t soundOnExitClick = 12;

  static void Describe(engine::Type& type);

 protected:
  void WhenCreated() override;
  void AfterShow(const Params& parameters) override;
  void AfterHide(const Params& parameters) override;

 private:
  void UpdateInfo();
  void OnAdsButtonClick();
  void OnGemButtonClick();
  void OnExitButtonClick();

  Link<DataSlots> dataSlots_;
  Ref<IUIItem> buttonADS_;
  Ref<IUIItem> buttonGetGem_;
  bool isGetReward_ = false;  // one of the buttons has been used, so closing the window pays nothing
};

}  // namespace Morvik
