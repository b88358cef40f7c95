/*
 * Forwards calls to views and buttons after a null check, so callers needn't make one.
 */
#include "ui/views/UTExtensions.h"

#include "media/tweens/TweenExtensions.h"

namespace Morvik {

// Doesn't check `button` itself; SafeSetPress does so before calling.
void UTExtensions::AddPress(engine::Button* button, engine::Object* owner, const engine::Event<>& action) {
  // The lambda holds its own copy of `action`, since the caller's may be gone by the time of a
  // click.
  button->clicked.Add(owner, [=] { TweenExtensions::TweenScale(button->transform, action); });
}

void UTExtensions::SafeSetState(engine::Button* button, bool state) {
  if (button) button->SetEnabled(state);
}

void UTExtensions::SafeSetInteractable(engine::Button* button, bool state) {
  if (button) button->interactable = state;
}

bool UTExtensions::SafeAnimate(UTView* view, UIAnimationEvent event) {
  if (view) view->PlayAnimation(event);
  // True even when the view has no set for the event.
  return view;
}

void UTExtensions::SafeAnimate(const std::vector<Ref<UTView>>& views, UIAnimationEvent event) {
  for (size_t i = 0; i < views.size(); i++) SafeAnimate(views[i], event);
}

bool UTExtensions::SafeKillAnimations(UTView* view) {
  if (view) view->KillAnimations();
  return view;
}

}  // namespace Morvik
