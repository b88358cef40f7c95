#pragma once

#include "ui/windows/Window.h"

namespace engine {
class Image;
class TextGraphic;
}  // namespace engine

namespace Morvik {

// Shows the skin that the player has won. Its request has the reward, which is granted already.
class WindowSkinPrize : public Window {
 public:
  Ref<engine::Image> prizeIcon;
  Ref<engine::TextGraphic> prizeName;

  static void Describe(engine::Type& type);

 protected:
  void EachFrame() override;
  void AfterShow(const Params& parameters) override;
};

}  // namespace Morvik
