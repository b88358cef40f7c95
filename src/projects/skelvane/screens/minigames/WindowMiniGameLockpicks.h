#pragma once

#include "projects/skelvane/screens/minigames/LaunchStatistics.h"
#include "projects/skelvane/screens/minigames/MiniGameWindow.h"
#include "ui/views/UTView.h"

namespace engine {
class Button;
class Image;
class Rectangle;
}  // namespace engine

namespace Morvik {

class IDamageProcessor;

// A prisoner's lockpicks: three times a ring shrinks somewhere on the screen, and he taps when it is small
// enough. The result goes out as Message::MiniGameLockpicks.
class WindowMiniGameLockpicks : public MiniGameWindow {
 public:
  Ref<engine::Rectangle> panel, hint;
  Ref<UTView> viewPanel;  // Select and then Deselect shrink the ring, so their lengths are the time to tap
  Ref<engine::Button> button;
  Ref<engine::Image> checkSizeImage;  // the ring

  // The page is asked for twice, and only one of the requests names the prisoner's IDamageProcessor.
  void Show(bool show, const Params& parameters = {}) override;
  void Reaction(Message message, const Params& parameters) override;
  void OnClick();
  // A tap now would open the pin.
  bool IsRingSmall() const;

  static void Describe(engine::Type& type);

 protected:
  void WhenStarted() override;
  void AfterShow(const Params& parameters) override;
  void AfterHide(const Params& parameters) override;
  void OnRightKey() override { OnClick(); }

 private:
  Routine Interval();
  void PlaceHint();
  void OnPanelAnimated(UTView* view, UIAnimationEvent event);
  void OnKnockdown() { Finish(false); }
  void Finish(bool success);
  void Stop();

  Link<IDamageProcessor> damage;
  int32_t picksLeft_ = 3;
  bool playing_ = false;
  LaunchStatistics statistics_;
  Routine interval_;
};

}  // namespace Morvik
