#pragma once

#include "ui/windows/Window.h"

namespace engine {
class Image;
class Slider;
}  // namespace engine

namespace Morvik {

// The end of a run in which the hero died.
class WindowFailHero : public Window {
 public:
  // Both lead back to the start of the stage.
  Ref<engine::Button> toMainMenu;
  Ref<engine::Button> toBattle;
  Ref<engine::Slider> progressSlider;
  Ref<engine::Image> sliderHandle;  // shows the dead hero

  static void Describe(engine::Type& type);

 protected:
  void WhenStarted() override;
  void AfterShow(const Params& parameters) override;

 private:
  void OnMainMenuClick();
};

}  // namespace Morvik
