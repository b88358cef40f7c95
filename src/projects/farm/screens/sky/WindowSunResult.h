/*
 * Declares the window that shows the sun's gold as a running number, kept in a CountUp and drawn
 * into a text.
 */
#pragma once

#include <cstdint>

#include "projects/farm/screens/CountUp.h"
#include "ui/windows/Window.h"

namespace engine {
class TextGraphic;
}

namespace Morvik {

// The gold that was earned while the sun shone.
class WindowSunResult : public Window {
 public:
  Ref<engine::Button> btnAction;
  Ref<engine::TextGraphic> val;
  int32_t soundScoreUp = -1;

  // This is an amount of gold: it runs from 0 to SunProfits().
  double Percent() const { return percent_.Value(); }
  void SetPercent(double value);

  static void Describe(engine::Type& type);

 protected:
  void WhenStarted() override;
  void AfterShow(const Params& parameters) override;

 private:
  CountUp percent_;
};

}  // namespace Morvik
