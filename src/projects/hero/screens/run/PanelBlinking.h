#pragma once

#include "projects/hero/screens/run/PanelNotice.h"

namespace engine {
class TextGraphic;
}

namespace Morvik {

// A notice whose caption blinks between red and white.
class PanelBlinking : public PanelNotice {
 public:
  Ref<engine::TextGraphic> captionLabel;
  int32_t defaultShowTime = 3;  // seconds

  static void Describe(engine::Type& type);

 protected:
  void WhenEnabled() override;
  void WhenDisabled() override;
  void AfterShow(const Params& parameters) override;

 private:
  Routine Blink();

  Routine blinker_;
};

// The player has never had so many points.
class PanelNewTop : public PanelBlinking {
 protected:
  int64_t Vibration() override { return 400; }
};

// A stage that he sees for the first time.
class PanelNewIsland : public PanelBlinking {};

}  // namespace Morvik
