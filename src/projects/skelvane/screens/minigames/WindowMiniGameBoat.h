#pragma once

#include "projects/skelvane/screens/minigames/WindowManagedAction.h"
#include "ui/views/UTView.h"

namespace engine {
class Button;
class Image;
class TextGraphic;
}  // namespace engine

namespace Morvik {

class IManagedActionObject;
class ItemMiniGameBoat;

// The boat's pump. One of two buttons is the right one at each step; a run of right presses makes the steps
// larger.
class WindowMiniGameBoat : public WindowManagedAction {
 public:
  Ref<UTView> viewPanelMain, viewFullBar, viewButton1, viewButton2;
  Ref<engine::Button> button1, button2, buttonClose;
  Ref<ItemMiniGameBoat> nextItem;
  Ref<engine::TextGraphic> textChance, textChanceLabel;
  Ref<engine::Image> bar;
  int32_t steps = 50;  // of a full bar

  void Reaction(Message message, const Params& parameters) override;
  void OnClick1() { Press(0, viewButton1); }
  void OnClick2() { Press(1, viewButton2); }
  // The fill in whole percent.
  int32_t Chance() const { return filled * 100 / steps; }
  // The right one: 0 for the first button, 1 for the second.
  int32_t CurrentButton() const { return currentButton; }

  static void Describe(engine::Type& type);

 protected:
  void WhenStarted() override;
  void AfterShow(const Params& parameters) override;
  void OnLeftKey() override { OnClick1(); }
  void OnRightKey() override { OnClick2(); }
  void OnProgress(IManagedActionObject* obj, float value) override;
  void Success() override;
  void Failure() override;
  void Simulate(const Params&) override { Success(); }
  void CloseWindow() override { HideAfter(viewPanelMain, UIAnimationEvent::Close); }
  void Clear() override;
  void UpdateUI() override;

 private:
  void Press(int32_t button, UTView* view);
  void EnablePumpButtons(bool really);
  int32_t StepsAt(float progress) const;
  // Draws the next button and sets the size of its step. At a full bar it switches the buttons off.
  void PrepareNextPress();

  int32_t filled = 0;
  int32_t currentButton = 0;
  int32_t stepSize = 1;
  int32_t streak = 0;
  bool concentration = false;  // that ability is running, and the streak grows twice as fast
};

}  // namespace Morvik
