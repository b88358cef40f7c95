#pragma once

#include "projects/skelvane/screens/frame/WindowSkelvane.h"
#include "ui/views/UTView.h"

namespace engine {
class Button;
class Image;
class TextGraphic;
}  // namespace engine

namespace Morvik {

class IPrice;

// Shows what the player has got in the shop. A loot box leads on to its info window.
class WindowLootBoxBought : public WindowSkelvane {
 public:
  Ref<engine::Button> okButton;
  Ref<engine::Image> lootboxIcon;
  Ref<engine::TextGraphic> purchaseName, amountText;

  static void Describe(engine::Type& type);

 protected:
  void WhenStarted() override;
  void AfterShow(const Params& parameters) override;

 private:
  void UpdateData();
  void OnOkClick();
  void OnViewAnimationComplete(UTView* completed, UIAnimationEvent event);
  void GoOn();

  Ref<IPrice> price_;
};

}  // namespace Morvik
