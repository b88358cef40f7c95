#pragma once

#include "projects/traffic/screens/garage/WindowCarTraffic.h"

namespace Morvik {
class DataSettingTraffic;
}  // namespace Morvik

namespace Morvik::UI::TRAFFIC {

class ItemUnitUpgradeTraffic;

// Offers the next grade of a stat for an advert to a player who can't pay for it. It leads back to the
// upgrades, or to the garage if he comes from there.
class WindowADSOfferTraffic : public WindowCarTraffic {
 public:
  Ref<engine::Button> buttonClose;
  Ref<engine::Button> buttonADSBuy;
  Ref<engine::Image> imageCarBack;
  Ref<engine::TextGraphic> title;  // its rarity
  Ref<engine::TextGraphic> titleCarName;
  Ref<ItemUnitUpgradeTraffic> characterItem;

  void Reaction(Message message, const Params& parameters) override;
  void Close(float timeout = -1, const Params& parameters = {}) override;

  static void Describe(engine::Type& type);

 protected:
  void WhenStarted() override;
  void AfterShow(const Params& parameters) override;
  void OnViewComplete(UTView* source, UIAnimationEvent event) override;

 private:
  void UpdateData();
  void OnADSBuy();
  void OnAfterPay(bool result);
  void OnBackClick();

  Ref<DataSettingTraffic> carSetting_;
  bool isFromGarage_ = false;
};

}  // namespace Morvik::UI::TRAFFIC
