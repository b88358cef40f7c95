/*
 * A click on the button, or a second finger or a click on another listed button when
 * `enableMultiTouch` is off, ends in `Lock`. That saves the usable flag, clears it and starts a
 * coroutine that puts it back through `Unlock`. `processing_` ties the two together: it says
 * whether `initialState_` holds a value still to be restored.
 */
#include "ui/controls/UIButtonLockClick.h"

#include <algorithm>
#include <utility>

#include "core/routines/ICoroutines.h"
#include "engine/device/Input.h"
#include "engine/objects/Type.h"
#include "engine/scene/SceneObject.h"
#include "engine/ui/layout/Rectangle.h"
#include "engine/ui/widgets/Button.h"

namespace Morvik {

engine::Button* UIButtonLockClick::CurrentButton() {
  if (!button) button = object->Get<engine::Button>();
  return button;
}

void UIButtonLockClick::WhenCreated() {
  if (!CurrentButton()) return;
  button->clicked.Add(this, &UIButtonLockClick::ClickProcess);

  // The own button goes in first, so a list that names it again can't also give it `OnLockHead`.
  std::vector<engine::Button*> checkButtons = {button};
  const auto listen = [&](engine::Button* other) {
    if (!other || std::ranges::count(checkButtons, other)) return;
    checkButtons.push_back(other);
    other->clicked.Add(this, &UIButtonLockClick::OnLockHead);
  };
  for (const engine::Rectangle* area : getButtonsAtObject) {
    if (area) std::ranges::for_each(area->object->GetAllBelow<engine::Button>(true), listen);
  }
  std::ranges::for_each(lockheadButtons, listen);
}

void UIButtonLockClick::WhenEnabled() {
  if (fromStart) ClickProcess();
}

void UIButtonLockClick::EachFrame() {
  // While locked this returns early, so two resting fingers don't prolong the lock frame by frame.
  if (processing_ || !button || !button->IsEnabled() || !button->interactable) return;
  if (engine::Client::Current().Of<engine::Input>().Touches().size() > 1) OnLockHead();
}

void UIButtonLockClick::WhenDisabled() {
  // The pending unlock has to go first, or it could cut short a lock made after the next enabling.
  unlocking_.Stop();
  Unlock();
}

void UIButtonLockClick::OnLockHead() {
  if (!enableMultiTouch) Lock(lockheadTime);
}

void UIButtonLockClick::Lock(float seconds) {
  // Without coroutines nothing would end the lock, so it isn't begun.
  if (!button || !button->object->IsActive() || !Coroutines()) return;
  // A second lock only makes the first last longer: what it would find is the locked state.
  if (!std::exchange(processing_, true))
    initialState_ = disableInteract ? button->interactable : button->IsEnabled();
  SetUsable(false);
  Coroutines()->StartStaticCoroutine(this, UnlockAfter(seconds), &unlocking_);
}

Routine UIButtonLockClick::UnlockAfter(float seconds) {
  co_await Seconds(seconds);
  Unlock();
}

void UIButtonLockClick::Unlock() {
  // Does nothing unless locked. A button that was already off before the lock stays off after it.
  if (std::exchange(processing_, false) && button) SetUsable(initialState_);
}

void UIButtonLockClick::SetUsable(bool usable) {
  if (disableInteract) {
    button->interactable = usable;
  } else {
    button->SetEnabled(usable);
  }
}

void UIButtonLockClick::Describe(engine::Type& type) {
  type.Field("button", &UIButtonLockClick::button);
  type.Field("delay", &UIButtonLockClick::delay);
  type.Field("fromStart", &UIButtonLockClick::fromStart);
  type.Field("disableInteract", &UIButtonLockClick::disableInteract);
  type.Field("enableMultiTouch", &UIButtonLockClick::enableMultiTouch);
  type.Field("lockheadTime", &UIButtonLockClick::lockheadTime);
  type.Field("lockheadButtons", &UIButtonLockClick::lockheadButtons);
  type.Field("getButtonsAtObject", &UIButtonLockClick::getButtonsAtObject);
}
ENGINE_TYPE(UIButtonLockClick)

}  // namespace Morvik
