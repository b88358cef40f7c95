#pragma once

#include <vector>

#include "projects/skelvane/screens/minigames/WindowManagedAction.h"
#include "ui/views/UTView.h"

namespace engine {
class Button;
class Rectangle;
class TextGraphic;
}  // namespace engine

namespace Morvik {

class IActor;
class IManagedActionObject;
class SoundGetter;

// The hunter answers a strip of arrows with the left and the right button. Each right answer lengthens the
// prisoner's rescue, and the first wrong one ends the game.
class WindowMiniGameCageUpgrade : public WindowManagedAction {
 public:
  Ref<UTView> viewPanel, viewResult, viewButton1, viewButton2;
  Ref<engine::Rectangle> itemsRoot;  // the strip, which moves left
  Ref<engine::Button> button1, button2;
  Ref<SoundGetter> soundBtn1Click;
  Ref<engine::TextGraphic> caption;  // the seconds added so far
  int32_t targets = 15;

  void OnClick1();
  void OnClick2();
  // For a control that knows by itself whether the answer was right.
  void ClickResult(bool success);
  // For each arrow, whether it asks for the second button.
  const std::vector<bool>& Arrows() const { return vals; }

  static void Describe(engine::Type& type);

 protected:
  void WhenStarted() override;
  void EachFrame() override;
  void AfterShow(const Params& parameters) override;
  void OnLeftKey() override { OnClick1(); }
  void OnRightKey() override { OnClick2(); }
  void OnTimeOut(IManagedActionObject*, IActor*) override { Interruption(); }
  void Success() override;
  void Failure() override;
  void CloseWindow() override { CloseWithResult(viewPanel, viewResult); }
  void Clear() override;
  // Builds a new strip.
  void UpdateUI() override;

 private:
  void DrawArrows();
  void AnimateCurrent(UIAnimationEvent event);

  int32_t current = 0;  // the arrow to answer
  std::vector<bool> vals;
  int32_t scroll_ = -1;
};

}  // namespace Morvik
