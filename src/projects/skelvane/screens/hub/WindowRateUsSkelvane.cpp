/*
 * Plays Open on the panel after the base window's own showing and Close after its hiding, while
 * Actuate, which ends a visible window, is played through CloseAfter in the header.
 */
#include "projects/skelvane/screens/hub/WindowRateUsSkelvane.h"

#include "engine/objects/Type.h"
#include "ui/views/UIAnimationEvent.h"
#include "ui/views/UTExtensions.h"

namespace Morvik {

void WindowRateUsSkelvane::AfterShow(const Params& parameters) {
  WindowRateUs::AfterShow(parameters);
  UTExtensions::SafeAnimate(viewPanel, UIAnimationEvent::Open);
}

void WindowRateUsSkelvane::AfterHide(const Params& parameters) {
  WindowRateUs::AfterHide(parameters);
  UTExtensions::SafeAnimate(viewPanel, UIAnimationEvent::Close);
}

void WindowRateUsSkelvane::Describe(engine::Type& type) {
  type.Field("viewPanel", &WindowRateUsSkelvane::viewPanel);
}
ENGINE_TYPE(WindowRateUsSkelvane)

}  // namespace Morvik
