/*
 * Turns an object's switching on and off into animation requests to a view, and chains a further
 * one from the completion reports it subscribes to at the start.
 */
#include "ui/views/UTAuto.h"

#include "engine/objects/Type.h"
#include "ui/views/UTExtensions.h"

namespace Morvik {

void UTAuto::WhenStarted() {
  if (!view) view = object->Get<UTView>();
  UTExtensions::SafeSetComplete(view, this, &UTAuto::OnViewComplete);
}

void UTAuto::WhenEnabled() {
  if (startOnEnable) UTExtensions::SafeAnimate(view, UIAnimationEvent::Open);
}

// Doesn't depend on `startOnEnable`.
void UTAuto::WhenDisabled() { UTExtensions::SafeAnimate(view, UIAnimationEvent::Actuate); }

void UTAuto::OnViewComplete(UTView* reporting, UIAnimationEvent event) {
  // Only the end of Open leads on, so Hold's own report doesn't start it again.
  if (event == UIAnimationEvent::Open) reporting->PlayAnimation(UIAnimationEvent::Hold);
}

void UTAuto::Describe(engine::Type& type) {
  type.Field("view", &UTAuto::view);
  type.Field("startOnEnable", &UTAuto::startOnEnable);
}
ENGINE_TYPE(UTAuto)

}  // namespace Morvik
