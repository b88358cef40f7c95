#pragma once

#include <vector>

#include "ui/windows/Window.h"

namespace engine {
class Image;
class TextGraphic;
}  // namespace engine

namespace Morvik {

class DataRandomBonus;
class IUIItem;

// The offer that the helicopter has brought: golden boxes, or multiplied earnings.
class WindowRandomBonusDunmarrow : public Window {
 public:
  Ref<engine::Button> adsButton;
  Ref<engine::Button> priceButton;
  Ref<engine::Button> adsButtonGoldBox;
  Ref<engine::Button> priceButtonGoldBox;
  Ref<engine::Transform> buttons;
  Ref<engine::Transform> goldRibbon;
  Ref<engine::Transform> goldBoxButtons;
  Ref<engine::Button> buttonExit;
  Ref<engine::Image> icon;
  Ref<engine::TextGraphic> textInfo;
  Ref<engine::TextGraphic> textInfoGoldBox;
  Ref<engine::TextGraphic> textTitle;
  Ref<engine::TextGraphic> textText;
  Ref<engine::Transform> priceAdsPlacement;
  Ref<engine::Transform> pricePlacement;
  // Seen where gems bring more than the free offer, or save the time of an advert.
  std::vector<Ref<engine::Transform>> gemOffer;

  void Close(float timeout = -1, const Params& parameters = {}) override;

  static void Describe(engine::Type& type);

 protected:
  void Init() override;
  // Takes the offer, or a true that keeps the one from before.
  void AfterShow(const Params& parameters) override;

 private:
  void UpdateInfo();
  void OnExitClick();
  void OnAdsButtonClick();
  void OnPriceButtonClick();
  void AfterBuy(bool result);
  static bool IsGoldBox(DataRandomBonus* bonus);

  Link<DataRandomBonus> dataRandomBonus_;  // the one on offer
  Link<DataRandomBonus> bought_;           // an advert buys golden boxes of another number
  Ref<IUIItem> adsPriceView_, priceView_;
};

}  // namespace Morvik
