#pragma once

#include "projects/traffic/screens/garage/WindowCarTraffic.h"

namespace Morvik {
class DataColorTraffic;
class ItemPrice;
}  // namespace Morvik

namespace Morvik::UI::TRAFFIC {

// Offers a colour of a car for money. Without one in the request it is the first that the player lacks.
class WindowBuyColorTraffic : public WindowCarTraffic {
 public:
  Ref<engine::TextGraphic> textCarName;
  Ref<engine::Button> buttonBuy;
  Ref<engine::Button> buttonSkip;
  Ref<ItemPrice> itemPrice;

  static void Describe(engine::Type& type);

 protected:
  void WhenStarted() override;
  void AfterShow(const Params& parameters) override;

 private:
  void UpdateData();
  void OnBuyClick();
  void OnSkipClick() { Close(); }

  Ref<DataColorTraffic> colorData_;
};

}  // namespace Morvik::UI::TRAFFIC
