/*
 * Measures a horizontal strip against the part of it in view, to scroll it by steps and to tell
 * whether arrows are needed.
 */
#include "projects/skelvane/screens/result/StripPaging.h"

#include <algorithm>

#include "engine/ui/layout/Rectangle.h"
#include "engine/ui/widgets/ScrollView.h"

namespace Morvik {

namespace {

// A strip without a separate view is measured by its own rectangle.
const engine::Rectangle* ViewOf(engine::ScrollView* strip) {
  return strip->view ? strip->view.Get() : As<engine::Rectangle>(strip->transform);
}

}  // namespace

bool StripPaging::IsNeeded(engine::ScrollView* strip) {
  return strip && strip->content && strip->content->Width() > ViewOf(strip)->Width();
}

void StripPaging::Turn(engine::ScrollView* strip, float direction, float offsetCoef) {
  if (!strip || !strip->content || strip->content->Width() <= 0) return;
  // A view of 300 over a strip of 1200 shows 0.25 of it; with a coefficient of 2.5 one step moves
  // the position by 0.1.
  const float moveOffset = ViewOf(strip)->Width() / strip->content->Width() / offsetCoef;
  strip->SetHorizontalPosition(std::clamp(strip->HorizontalPosition() + direction * moveOffset, 0.0f, 1.0f));
}

}  // namespace Morvik
