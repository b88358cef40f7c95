#pragma once

#include "ui/windows/Window.h"

namespace engine {
class Image;
class TextGraphic;
}  // namespace engine

namespace Morvik {

class DataSlot;
class DataUnitMerge;
class IUIItem;

// Offers to turn the unit that was just bought into a better one, for an advert or gems.
class WindowUnitFreeUpgradeDunmarrow : public Window {
 public:
  Ref<engine::Image> oldUnitIcon;
  Ref<engine::Image> newUnitIcon;
  Ref<engine::TextGraphic> oldUnitName;
  Ref<engine::TextGraphic> newUnitName;
  Ref<engine::Button> adsButton;
  Ref<engine::Button> priceButton;
  Ref<engine::Transform> priceAdsPlacement;
  Ref<engine::Transform> pricePlacement;

  static void Describe(engine::Type& type);

 protected:
  void Init() override;
  // Takes the slot with the unit.
  void AfterShow(const Params& parameters) override;
  void AfterHide(const Params& parameters) override;

 private:
  void UpdateInfo(DataUnitMerge* unit);
  void TweenADSButton();
  void TweenPriceButton();
  void OnAdsButtonClick();
  void OnPriceButtonClick();
  void AfterADS(bool watched);
  void ShowNewUnit();

  Ref<DataSlot> dataSlot_;
  Ref<IUIItem> adsPriceView_, priceView_;
  bool isWatching_ = false;
};

}  // namespace Morvik
