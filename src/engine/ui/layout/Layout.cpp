/*
 * Collects rectangles that have changed and brings them in order, from the outside in. Change
 * marks a rectangle and the groups around it, and queues the outermost. Settle takes the queue and
 * arranges each entry and what lies below it, first along X, then along Y. Measure remembers what
 * a rectangle wants along each axis until Change, or a new width, makes it forget.
 */
#include "engine/ui/layout/Layout.h"

#include "engine/scene/Client.h"
#include "engine/scene/SceneObject.h"
#include "engine/ui/layout/LayoutGroup.h"
#include "engine/ui/layout/LayoutSize.h"
#include "engine/ui/layout/Rectangle.h"
#include "engine/ui/layout/SizeFitter.h"
#include "engine/ui/widgets/ScrollView.h"

namespace engine {

void Layout::Change(Rectangle* rectangle) {
  // What a group places may take another size now, and so may the group itself.
  while (true) {
    rectangle->unsettled_ = true;
    rectangle->extents_[0].known = rectangle->extents_[1].known = false;
    Rectangle* outer = rectangle->Outer();
    if (!outer || !outer->FindElement<LayoutGroup>()) break;
    rectangle = outer;
  }
  // The marks above are set even if nothing is queued here, so an arranging that starts further
  // out will not skip this rectangle.
  if (rectangle->queued_) return;
  if (!rectangle->ChildCount() && !rectangle->FindElement<SizeFitter>()) return;  // nothing to place
  rectangle->queued_ = true;
  changed_.push_back(rectangle);
}

void Layout::Settle() {
  // Few things change anew while they are arranged; those that never stop go on in the next frame.
  for (int round = 0; round < 10 && !changed_.empty(); round++) {
    // The queue is emptied and the flags are cleared before arranging, so a change that happens
    // meanwhile can queue the same rectangle for the next round.
    std::vector<Link<Rectangle>> changed = std::exchange(changed_, {});
    for (Rectangle* rectangle : changed) {
      if (rectangle) rectangle->queued_ = false;
    }
    // Heights depend on widths: how long the lines of a text are, how many cells fit into a row.
    for (Axis axis : {Axis::X, Axis::Y}) {
      for (Rectangle* rectangle : changed) {
        if (rectangle && rectangle->IsOn()) Arrange(rectangle, axis);
      }
    }
    for (ScrollView* scrollView : scrollViews_) scrollView->KeepInside();
  }
}

bool Layout::Measure(Rectangle* rectangle, Axis axis, Extent& extent) {
  Rectangle::Wish& wish = rectangle->extents_[static_cast<int>(axis)];
  if (!wish.known) {
    work_++;
    wish = {{}, false, true};
    for (Element* element : rectangle->Elements()) {
      Extent more;
      // The largest wish wins: a label of 80 and a group of 120 give 120. LayoutSize is left for
      // last, as it is handed the merged result.
      if (As<LayoutSize>(element) || !element->Measure(axis, more)) continue;
      wish.extent.least = std::max(wish.extent.least, more.least);
      wish.extent.preferred = std::max(wish.extent.preferred, more.preferred);
      wish.exists = true;
    }
    if (auto* size = rectangle->FindElement<LayoutSize>()) wish.exists |= size->Measure(axis, wish.extent);
  }
  extent = wish.extent;
  return wish.exists;
}

void Layout::Arrange(Rectangle* rectangle, Axis axis) {
  float length = rectangle->Size().*Along(axis);
  float& settled = rectangle->settledSize_.*Along(axis);
  // Skips everything below too. That is why Change marks each rectangle on its way up.
  if (!rectangle->unsettled_ && settled == length) return;
  work_++;
  auto* fitter = rectangle->FindElement<SizeFitter>();
  Extent wish;
  if (fitter && (axis == Axis::X ? fitter->FitsWidth() : fitter->FitsHeight()) &&
      Measure(rectangle, axis, wish) && wish.preferred != length) {
    // Adds the difference, not the length: from 100 to a wish of 140 the delta grows by 40.
    rectangle->sizeDelta_.*Along(axis) += wish.preferred - length;
    length = wish.preferred;
    rectangle->Touch();
  }
  if (settled != length) {
    settled = length;
    // Keeps the Y pass from returning early, as a new width can alter the height; the remembered
    // height is dropped for the same reason.
    rectangle->unsettled_ = true;
    if (axis == Axis::X) rectangle->extents_[1].known = false;
  }
  // The group goes first because it sets the sizes that the calls for the children then read.
  if (auto* group = rectangle->FindElement<LayoutGroup>()) group->Arrange(axis);
  for (Transform* child : rectangle->Children()) {
    auto* inner = As<Rectangle>(child);
    if (inner && inner->IsOn()) Arrange(inner, axis);
  }
  // Stays set through the X pass, or the Y pass would return early when the height is the same.
  if (axis == Axis::Y) rectangle->unsettled_ = false;
}

}  // namespace engine
