/*
 * Passes animation events on to an item's views and lets a view go on from Open to Hold by itself.
 */
#include "ui/lists/UTItem.h"

#include "engine/objects/Type.h"
#include "ui/views/UTExtensions.h"

namespace Morvik {

void UTItem::WhenStarted() {
  UTExtensions::SafeSetComplete(utView, this, &UTItem::OnViewComplete);
  for (UTView* view : inViews) UTExtensions::SafeSetComplete(view, this, &UTItem::OnViewComplete);
}

void UTItem::PlayAnimationViews(UIAnimationEvent event) {
  UTExtensions::SafeAnimate(utView, event);
  UTExtensions::SafeAnimate(inViews, event);
}

void UTItem::OnViewComplete(UTView* view, UIAnimationEvent event) {
  // Only Open leads on to another animation. Hold must not, or it would start itself again on
  // completion.
  if (event == UIAnimationEvent::Open) view->PlayAnimation(UIAnimationEvent::Hold);
}

void UTItem::Describe(engine::Type& type) {
  type.Field("utView", &UTItem::utView);
  type.Field("inViews", &UTItem::inViews);
}
ENGINE_TYPE(UTItem)

}  // namespace Morvik
