#pragma once

#include "ui/windows/Window.h"

namespace Morvik::UI {

// The settings, with a way to rate the game until that is done.
class WindowSettingsPlimsk : public Window {
 public:
  Ref<engine::Rectangle> bgrRect;  // the frame, which is lower without that button
  Ref<engine::Button> btnClose;
  Ref<engine::Button> btnRateUs;

  void Init() override;

  static void Describe(engine::Type& type);

 protected:
  void AfterShow(const Params& parameters) override;

 private:
  void ToBase();
  void ToRateUs();
};

}  // namespace Morvik::UI
