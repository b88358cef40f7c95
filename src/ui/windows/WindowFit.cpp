/*
 * Fits a page to its screen in every frame, first by lowering the window's list and then, if that
 * isn't enough, by scaling the whole page. FitList gives the window's height with the lowered
 * list, and EachFrame works out the scale from it. The last scale and size are kept, so that the
 * page is written to only when one of them changes.
 */
#include "ui/windows/WindowFit.h"

#include <algorithm>
#include <cmath>

#include "engine/objects/Type.h"
#include "engine/ui/layout/LayoutSize.h"
#include "engine/ui/layout/Rectangle.h"

namespace Morvik {

void WindowFit::WhenCreated() {
  BehaviourBase::WhenCreated();
  // Taken once, before FitList lowers the list: later the preferred height is the lowered one, and
  // the list could never grow back.
  if (list) highestList_ = list->Preferred().y;
  EachFrame();  // it may be drawn before its first frame comes
}

void WindowFit::EachFrame() {
  auto* page = As<engine::Rectangle>(transform);
  const engine::Rectangle* screen = page ? page->Outer() : nullptr;
  if (!screen || !window) return;
  constexpr float margins = 130;  // the title stands out at the top
  const float lying = isForUpright ? std::min(screen->Width() / 1920, screen->Height() / 1080) : 1;
  const float largest = std::max(lying, 1.0f);
  const float height = FitList(screen->Height() / largest - margins);
  constexpr float sides = 24;
  const float scale =
      std::min({largest, screen->Height() / (height + margins), screen->Width() / (window->Width() + sides)});
  // A page scaled to 0.8 would cover only 0.8 of the screen. 1 / 0.8 - 1 = 0.25 makes it a quarter
  // larger, and 1.25 * 0.8 is 1 again.
  const engine::Vector2 size = screen->Size() * (1 / scale - 1);
  if (scale == scale_ && size == extraSize_) return;
  scale_ = scale;
  extraSize_ = size;
  page->SetLocalScale({scale, scale, 1});
  page->SetSizeDelta(size);
}

float WindowFit::FitList(float room) {
  if (!list) return window->Height();
  constexpr float least = 400;
  const float height = list->Preferred().y, rest = window->Height() - height;
  // The lower bound is never above the upper one, which std::clamp requires: a list of 300 stays
  // at 300 instead of being held to 400.
  float fitting = std::clamp(room - rest, std::min(least, highestList_), highestList_);
  // Takes off whole rows only and rounds towards the higher list: with 700 at most, a step of 100
  // and room for 550, it becomes 600. The scale makes up for the remaining 50.
  if (rowStep > 0) fitting = highestList_ - rowStep * std::floor((highestList_ - fitting) / rowStep);
  if (fitting != height) list->SetPreferred({list->Preferred().x, fitting});
  return rest + fitting;
}

void WindowFit::Describe(engine::Type& type) {
  type.Field("window", &WindowFit::window);
  type.Field("list", &WindowFit::list);
  type.Field("rowStep", &WindowFit::rowStep);
  type.Field("isForUpright", &WindowFit::isForUpright);
}
ENGINE_TYPE(WindowFit)

}  // namespace Morvik
