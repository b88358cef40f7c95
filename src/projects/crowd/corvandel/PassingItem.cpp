/*
 * Pass ends in two ways: without a view the item is destroyed right after the wait, with one only
 * when OnViewComplete hears of Close.
 */
#include "projects/crowd/corvandel/PassingItem.h"

#include "engine/objects/Type.h"

namespace Morvik::UI::CORVANDEL {

Routine PassingItem::Pass(float seconds) {
  co_await Seconds(seconds);
  if (!utView) co_return DestroySelf();
  utView->PlayAnimation(UIAnimationEvent::Close);
}

void PassingItem::OnViewComplete(UTView* view, UIAnimationEvent event) {
  UTItem::OnViewComplete(view, event);
  if (view == utView && event == UIAnimationEvent::Close) DestroySelf();
}
ENGINE_TYPE(PassingItem)

}  // namespace Morvik::UI::CORVANDEL
