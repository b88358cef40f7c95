#pragma once

#include "ui/windows/UTWindow.h"

namespace engine {
class Button;
class Image;
class TextGraphic;
}  // namespace engine

namespace Morvik {

class DataAction;
class ItemPrice;

// Shows what the player has got with an offer; its request has the DataAction.
class WindowPurchaseCongratulate : public UTWindow {
 public:
  Ref<engine::Button> buttonClose;
  Ref<engine::TextGraphic> textName;
  Ref<ItemPrice> itemPriceReward;
  Ref<engine::Image> imagePurchaseIcon;

  static void Describe(engine::Type& type);

 protected:
  void WhenCreated() override;
  void AfterShow(const Params& parameters) override;

 private:
  Ref<DataAction> action_;
};

}  // namespace Morvik
