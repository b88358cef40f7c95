#pragma once

#include <vector>

#include "ui/windows/Window.h"

namespace engine {
class Image;
class TextGraphic;
}  // namespace engine

namespace Morvik {

class IPrice;

// Shows what the player has just gained, and leads back to the page on which he gained it.
class WindowIPriceCongratulateDunmarrow : public Window {
 public:
  Ref<engine::Button> btnExit;
  Ref<engine::TextGraphic> txtUpgradeDescription;
  Ref<engine::Image> imgUpgradeIcon;
  std::vector<Page> canReturnToPages;  // from all others it closes the usual way
  int32_t soundOnExitClick = 12;

  static void Describe(engine::Type& type);

 protected:
  void Init() override;
  // Takes the gain, and behind the window's own page the one to return to.
  void AfterShow(const Params& parameters) override;

 private:
  void OnExitClick();
  void Leave();

  Ref<IPrice> bonus_;
  Page fromPage_ = Page::Main;
};

}  // namespace Morvik
