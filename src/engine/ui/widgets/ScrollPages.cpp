/*
 * Makes a scroll view come to rest on whole pages. A page number becomes a scroll position from 0
 * to 1 through Place, and EachFrame glides there while isMoving_ is set. The end of a drag picks
 * the nearest page and hands it to SetPage, which also updates the marks through Refresh.
 */
#include "engine/ui/widgets/ScrollPages.h"

#include <algorithm>

#include "engine/maths/Maths.h"
#include "engine/objects/Type.h"
#include "engine/scene/Client.h"
#include "engine/ui/layout/Rectangle.h"
#include "engine/ui/widgets/ScrollView.h"
#include "engine/ui/widgets/Toggle.h"

namespace engine {

ScrollView* ScrollPages::View() const { return object->Get<ScrollView>(); }

int32_t ScrollPages::Last() const {
  ScrollView* view = View();
  if (!view || !view->content) return 0;
  const std::vector<Transform*>& pages = view->content->Children();
  // Pages that are switched off don't count, so hiding one shifts the numbers of those after it.
  auto count = std::count_if(pages.begin(), pages.end(),
                             [](const Transform* page) { return page->object->IsActiveSelf(); });
  return std::max(static_cast<int32_t>(count) - 1, 0);
}

float ScrollPages::Place(int32_t page) const {
  // Of four pages, page 2 lies at 2 / 3. A single page lies at 0, without a division by zero.
  return Last() ? static_cast<float>(page) / static_cast<float>(Last()) : 0;
}

void ScrollPages::SetPage(int32_t page) {
  page_ = Maths::Clamp(page, 0, Last());
  isMoving_ = true;
  Refresh();
}

void ScrollPages::Refresh() {
  page_ = Maths::Clamp(page_, 0, Last());
  if (!marks) return;
  std::vector<Toggle*> toggles = marks->object->GetAllBelow<Toggle>();
  if (page_ < static_cast<int32_t>(toggles.size())) toggles[static_cast<size_t>(page_)]->SetValue(true);
}

// Otherwise EachFrame would pull the content against the drag.
void ScrollPages::WhenDragBegins(const Pointer&) { isMoving_ = false; }

void ScrollPages::WhenDragEnds(const Pointer&) {
  if (ScrollView* view = View()) {
    // With four pages, a position of 0.4 gives 1.2 and so page 1.
    SetPage(Maths::RoundToInt32(view->HorizontalPosition() * static_cast<float>(Last())));
  }
}

void ScrollPages::EachFrame() {
  ScrollView* view = View();
  if (!isMoving_ || !view) return;
  // Place(1) is the distance between neighbours, so the duration counts per page: at 0.2 seconds,
  // two pages take 0.4. Without a duration one step of 1 spans the whole range.
  const float step = duration > 0 ? Place(1) * Client::Current().clock.RealDelta() / duration : 1;
  const float next = Maths::MoveToward(view->HorizontalPosition(), Place(page_), step);
  view->SetHorizontalPosition(next);
  isMoving_ = next != Place(page_);
}

void ScrollPages::Describe(engine::Type& type) {
  type.Field("marks", &ScrollPages::marks);
  type.Field("duration", &ScrollPages::duration);
  type.Method("SetPage", &ScrollPages::SetPage);
}
ENGINE_TYPE(ScrollPages)

}  // namespace engine
