/*
 * Scrolls a list so that a chosen element comes to the middle. Snap starts Glide, which asks
 * ScrollTarget for the goal and moves there along the curve. Scroll positions run from 0 to 1, and
 * Delta converts between them and element indexes using itemCount and ElementSize, so itemCount
 * must match the list before a snap.
 */
#include "ui/lists/DragSnapper.h"

#include <algorithm>
#include <cmath>

#include "engine/maths/Maths.h"
#include "engine/objects/Type.h"
#include "engine/scene/Client.h"
#include "engine/scene/SceneObject.h"
#include "engine/ui/layout/Column.h"
#include "engine/ui/layout/Rectangle.h"
#include "engine/ui/layout/Row.h"
#include "engine/ui/widgets/ScrollView.h"

namespace Morvik {

void DragSnapper::WhenStarted() {
  if (!scrollRect) scrollRect = object->Get<engine::ScrollView>();
}

// Keeps the pace in elements steady as the list grows: 10 items with an interpolation of 8 give a
// speed of 0.8, so the full range takes 1.25 seconds. Counts below 1 are divided as 1.
void DragSnapper::SetItemCount(int32_t count) {
  itemCount = count;
  speed = speedInterpolation / static_cast<float>(std::max(count, 1));
}

// The measured size is the visible share of the content times the count: a view of 300 over a
// content of 800 with 10 items shows 3.75. This assumes elements of equal size.
float DragSnapper::ElementSize() const {
  if (!automaticElementSize || !scrollRect || !scrollRect->content) return elementSize;
  const engine::Vector2 view = (scrollRect->view ? scrollRect->view.Get() : scrollRect->rectangle)->Size();
  const engine::Vector2 content = scrollRect->content->Size();
  return (direction == SnapDirection::Vertical ? view.y / content.y : view.x / content.x) *
         static_cast<float>(itemCount);
}

// With 10 items and 3.75 visible, 6.25 are hidden and one element is 0.16 of the range.
float DragSnapper::Delta() const {
  const float hidden = static_cast<float>(itemCount) - ElementSize();
  return hidden > 0 ? 1 / hidden : 0;
}

int32_t DragSnapper::GetTargetPosition() const {
  // The test on Delta also keeps the division from a zero when everything fits.
  return scrollRect && Delta() > 0 ? engine::Maths::RoundToInt32(Scrolled() / Delta()) : 0;
}

void DragSnapper::Snap(float position) {
  // Two glides at once would both write the scroll position, so the old one goes first.
  snapRoutine_.Stop();
  if (object->IsActive()) Start(Glide(position), &snapRoutine_);
}

// With 10 items, 8 and 9 go to 1 while 0 and 1 go to 0. Index 4 centres at 0.16 * (4.5 - 1.875) =
// 0.42. The far end is tested first, so in a list of 3 the middle element goes to 1.
float DragSnapper::ScrollTarget(float position) const {
  if (useUnknownLogic && position > static_cast<float>(itemCount - 3)) return itemCount - 1 < 2 ? 0 : 1;
  if (useUnknownLogic && position < 2) return 0;
  return std::clamp(Delta() * (position + 0.5f - ElementSize() / 2), 0.0f, 1.0f);
}

Routine DragSnapper::Glide(float position) {
  co_await FrameEnd();
  if (!scrollRect) co_return engine::Log::Error("Scroll Rect can not be null", this);
  if (itemCount < 2) co_return;
  isSnaping_ = true;
  if (Delta() > 0) {
    const float start = Scrolled(), target = ScrollTarget(position);
    const float duration = std::abs(target - start) / speed;
    for (float timer = 0; timer < 1;) {
      // Lists glide in a paused game too.
      const float passed = engine::Client::Current().clock.RealDelta();
      // A list already at its goal has a duration of 0 and finishes at once instead of dividing by
      // it.
      timer = duration > 0 ? std::min(1.0f, timer + passed / duration) : 1;
      ScrollTo(start + (target - start) * curve.At(timer));
      co_await FrameEnd();
    }
    // Ends on the goal even if the curve doesn't end at 1.
    ScrollTo(target);
  }
  isSnaping_ = false;
}

float DragSnapper::Scrolled() const {
  return direction == SnapDirection::Vertical ? scrollRect->VerticalPosition()
                                              : scrollRect->HorizontalPosition();
}

void DragSnapper::ScrollTo(float position) {
  if (direction == SnapDirection::Vertical) {
    scrollRect->SetVerticalPosition(position);
  } else {
    scrollRect->SetHorizontalPosition(position);
  }
}

void DragSnapper::Describe(engine::Type& type) {
  type.Field("scrollRect", &DragSnapper::scrollRect);
  type.Field("direction", &DragSnapper::direction);
  type.Field("itemCount", &DragSnapper::itemCount);
  type.Field("curve", &DragSnapper::curve);
  type.Field("speed", &DragSnapper::speed);
  type.Field("speedInterpolation", &DragSnapper::speedInterpolation);
  type.Field("elementSize", &DragSnapper::elementSize);
  type.Field("automaticElementSize", &DragSnapper::automaticElementSize);
  type.Field("useUnknownLogic", &DragSnapper::useUnknownLogic);
  type.Field("horizontalLayoutGroup", &DragSnapper::horizontalLayoutGroup);
  type.Field("verticalLayoutGroup", &DragSnapper::verticalLayoutGroup);
  type.Method("NextItem", &DragSnapper::NextItem);
}
ENGINE_TYPE(DragSnapper)

}  // namespace Morvik
