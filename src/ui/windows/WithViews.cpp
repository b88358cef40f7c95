/*
 * Ties a window's opening and closing to the animations of its views. Closing runs in two halves:
 * ProcessClose stores the parameters and starts the Close animation, and OnViewComplete calls the
 * base's ProcessClose when the main view reports its end. The handlers are set before the base
 * starts, so that no report is lost.
 */
#include "ui/windows/WithViews.h"

#include "engine/objects/Type.h"
#include "ui/views/UTExtensions.h"
#include "ui/windows/WindowCollection.h"

namespace Morvik {

template <class Base>
void WithViews<Base>::WhenStarted() {
  // Before the first hide, of which a view without a Close set reports at once.
  UTExtensions::SafeSetComplete(utView, this, &WithViews::OnViewComplete);
  for (UTView* view : inViews) UTExtensions::SafeSetComplete(view, this, &WithViews::OnViewComplete);
  Base::WhenStarted();
}

template <class Base>
void WithViews<Base>::WhenDisabled() {
  Base::WhenDisabled();
  Play(UIAnimationEvent::Actuate);
}

template <class Base>
void WithViews<Base>::AfterShow(const Params& parameters) {
  Base::AfterShow(parameters);
  if (!this->onScreen) return;  // somebody who heard of the opening has left the page again
  // A Close may still be playing when the window opens again, so what runs is stopped before Open
  // begins.
  UTExtensions::SafeKillAnimations(utView);
  KillAnimationViews();
  Play(UIAnimationEvent::Open);
}

template <class Base>
void WithViews<Base>::ProcessClose(const Params& parameters) {
  // Without a main view no report would ever come, and the window would stay open, so it closes at
  // once.
  if (!utView) return Base::ProcessClose(parameters);
  tmpParams = parameters;
  Play(UIAnimationEvent::Close);
}

template <class Base>
void WithViews<Base>::OnViewComplete(UTView* view, UIAnimationEvent event) {
  if (event == UIAnimationEvent::Open) view->PlayAnimation(UIAnimationEvent::Hold);
  // The other views may end their Close sooner or later without effect. If the window has been
  // opened again meanwhile, onScreen is true and a late report doesn't hide it.
  if (event == UIAnimationEvent::Close && view == utView && !this->onScreen) {
    Base::ProcessClose(Params(tmpParams));  // a copy: what it sets off may close the window once more
  }
}

template <class Base>
void WithViews<Base>::Play(UIAnimationEvent event) {
  UTExtensions::SafeAnimate(utView, event);
  PlayAnimationViews(event);
}

template <class Base>
void WithViews<Base>::PlayAnimationViews(UIAnimationEvent event) {
  UTExtensions::SafeAnimate(inViews, event);
}

template <class Base>
void WithViews<Base>::KillAnimationViews() {
  for (UTView* view : inViews) UTExtensions::SafeKillAnimations(view);
}

template <class Base>
void WithViews<Base>::Describe(engine::Type& type) {
  type.Field("utView", &WithViews::utView);
  type.Field("inViews", &WithViews::inViews);
}

// The methods are defined in this source file, so each base needs its instantiation here; a new
// one without it fails to link.
template class WithViews<Window>;
template class WithViews<WindowCollection>;
ENGINE_TYPE(WithViews<Window>)
ENGINE_TYPE(WithViews<WindowCollection>)

}  // namespace Morvik
