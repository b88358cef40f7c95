/*
 * Runs a colour-switching routine for as long as the notice is enabled, and closes the notice
 * defaultShowTime seconds after it is shown.
 */
#include "projects/hero/screens/run/PanelBlinking.h"

#include "engine/objects/Type.h"
#include "engine/ui/canvas/TextGraphic.h"

namespace Morvik {

void PanelBlinking::WhenEnabled() {
  PanelNotice::WhenEnabled();
  Start(Blink(), &blinker_);
}

void PanelBlinking::WhenDisabled() {
  PanelNotice::WhenDisabled();
  // The next WhenEnabled starts a new routine, so the old one must end here.
  blinker_.Stop();
}

Routine PanelBlinking::Blink() {
  constexpr float time = 0.4f;
  while (captionLabel) {
    const engine::Color red(1, 0, 0, 1);
    // A caption of another colour turns red first; a full cycle takes 0.8 seconds.
    captionLabel->color = captionLabel->color == red ? engine::Color::White() : red;
    co_await Seconds(time);
  }
}

void PanelBlinking::AfterShow(const Params& parameters) {
  PanelNotice::AfterShow(parameters);
  Close(static_cast<float>(defaultShowTime));
}

void PanelBlinking::Describe(engine::Type& type) {
  type.Field("captionLabel", &PanelBlinking::captionLabel);
  type.Field("defaultShowTime", &PanelBlinking::defaultShowTime);
}
ENGINE_TYPE(PanelBlinking)
ENGINE_TYPE(PanelNewTop)
ENGINE_TYPE(PanelNewIsland)

}  // namespace Morvik
