#pragma once

#include "core/messages/Subscriber.h"
#include "ui/pages/UIBase.h"

namespace engine {
class Slider;
class TextGraphic;
}  // namespace engine

namespace Morvik {

class Clamper;

// The scope: seen during a Zoom, with the time until the weapon fires by itself. All widgets may be left out.
class PanelCrosshair : public UIBase, public Subscriber {
 public:
  Ref<engine::TextGraphic> timerText;
  Ref<engine::Slider> timerImage;
  Ref<engine::Slider> zoomValue;
  bool firstZoom = true;  // `zoomValue` takes the camera's zoom once, and is the player's from then on

  void Reaction(Message message, const Params& parameters) override;

  static void Describe(engine::Type& type);

 protected:
  void WhenCreated() override;
  void WhenStarted() override { ShowScope(false); }

 private:
  void ShowScope(bool zoomed);
  void ShowTimer(const Clamper* countdown);
};

}  // namespace Morvik
