/*
 * Plays the opening and closing animations of a window's views as it is shown and hidden. Each
 * override lets the base Window act first, then PlayViews gives the main view and the extra ones
 * the same event.
 */
#include "projects/skelvane/screens/frame/WindowSkelvane.h"

#include "engine/objects/Log.h"
#include "engine/objects/Type.h"
#include "engine/scene/SceneObject.h"
#include "ui/views/UIAnimationEvent.h"
#include "ui/views/UTExtensions.h"

namespace Morvik {

void WindowSkelvane::WhenCreated() {
  Window::WhenCreated();
  if (!view) view = object->Get<UTView>();
  if (!view) engine::Log::Warning("WindowSkelvane doesn't have UTView component attached to it", this);
}

void WindowSkelvane::WhenStarted() {
  Window::WhenStarted();
  PlayViews(UIAnimationEvent::Close);
}

void WindowSkelvane::AfterShow(const Params& parameters) {
  Window::AfterShow(parameters);
  PlayViews(UIAnimationEvent::Open);
}

void WindowSkelvane::AfterHide(const Params& parameters) {
  Window::AfterHide(parameters);
  PlayViews(UIAnimationEvent::Close);
}

void WindowSkelvane::PlayViews(UIAnimationEvent event) {
  UTExtensions::SafeAnimate(view, event);
  for (UTView* other : views) {
    // The main view may be listed in views as well, and must not get the event twice.
    if (other != view) UTExtensions::SafeAnimate(other, event);
  }
}

void WindowSkelvane::CheckActuate(engine::Faults& faults) {
  // While view is unset, the check looks on the object, as WhenCreated does.
  UTView* own = view ? view.Get() : object->Get<UTView>();
  // The delay counts too: 0.2 with a total of 0 is a fault.
  if (UTAnimation* set = own ? own->GetSet(UIAnimationEvent::Actuate) : nullptr;
      set && set->delay + set->TotalTime() > 0)
    faults.push_back("This window's Actuate must take no time: a page change could cut it off");
}

void WindowSkelvane::Describe(engine::Type& type) {
  type.Field("view", &WindowSkelvane::view);
  type.Field("views", &WindowSkelvane::views);
}
ENGINE_TYPE(WindowSkelvane)

}  // namespace Morvik
