#pragma once

#include "ui/windows/Window.h"

namespace engine {
class Image;
class TextGraphic;
}  // namespace engine

namespace Morvik {

// Shows the grade that a permanent bonus has reached.
class WindowUpgradeCongratulateDunmarrow : public Window {
 public:
  Ref<engine::TextGraphic> txtUpgradeDescription;
  Ref<engine::Image> imgUpgradeIcon;

  static void Describe(engine::Type& type);

 protected:
  // Takes the player's record of the bonus.
  void AfterShow(const Params& parameters) override;
};

}  // namespace Morvik
