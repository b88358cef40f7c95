#include "projects/skelvane/screens/result/StripPaging.h"

#include <algorithm>

#include "engine/ui/layout/Rectangle.h"
#include "engine/ui/widgets/ScrollView.h"

namespace Morvik {

void StripPaging::Turn(engine::ScrollView* strip, float direction, float offsetCoef) {
  if (!strip || !strip->content || strip->content->Width() <= 0) return;
  const engine::Rectangle* view = strip->view ? strip->view.Get() : As<engine::Rectangle>(strip->transform);
  const float moveOffset = view->Width() / strip->content->Width() / offsetCoef;
  strip->SetHorizontalPosition(std::clamp(strip->HorizontalPosition() + direction * moveOffset, 0.0f, 1.0f));
}

}  // namespace Morvik
