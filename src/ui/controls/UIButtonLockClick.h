#pragma once

#include <vector>

#include "core/services/BehaviourBase.h"

namespace engine {
class Button;
class Rectangle;
}  // namespace engine

namespace Morvik {

// Locks a button for a moment after each click, so that a double tap counts once.
class UIButtonLockClick : public BehaviourBase {
 public:
  Ref<engine::Button> button;    // none: the one on its object
  float delay = 0.3f;            // seconds
  bool fromStart = false;        // also each time it is switched on
  bool disableInteract = false;  // locked, it isn't interactable; else it is disabled
  // Without this, a second finger and a click on any of the other buttons below lock it too.
  bool enableMultiTouch = true;
  float lockheadTime = 0.3f;
  std::vector<Ref<engine::Button>> lockheadButtons;
  std::vector<Ref<engine::Rectangle>> getButtonsAtObject;  // all buttons below these count too

  engine::Button* CurrentButton();

  static void Describe(engine::Type& type);

 protected:
  void WhenCreated() override;
  void WhenEnabled() override;
  void EachFrame() override;
  void WhenDisabled() override;
  void WhenDestroyed() override { WhenDisabled(); }

 private:
  void ClickProcess() { Lock(delay); }
  void OnLockHead();
  void Lock(float seconds);
  Routine UnlockAfter(float seconds);
  void Unlock();
  void SetUsable(bool usable);

  bool processing_ = false;   // locked
  bool initialState_ = true;  // of the flag that the lock has cleared
  Routine unlocking_;
};

}  // namespace Morvik
