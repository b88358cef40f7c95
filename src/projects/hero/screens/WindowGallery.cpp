/*
 * Keeps the row of a gallery page wide enough for the screen and moves the choice along it step by
 * step. The derived page supplies the row, the number of things and what choosing one does.
 */
#include "projects/hero/screens/WindowGallery.h"

#include <algorithm>

#include "engine/objects/Type.h"
#include "engine/ui/layout/LayoutSize.h"
#include "engine/ui/widgets/ScrollView.h"
#include "projects/hero/screens/HeroScreens.h"
#include "ui/lists/DragSnapper.h"

namespace Morvik {

void WindowGallery::AfterShow(const Params& parameters) {
  Window::AfterShow(parameters);
  UpdateMinimalContainerWidth();
}

void WindowGallery::EachFrame() {
  Window::EachFrame();
  // The width is set again when the screen turns; a change of size that keeps the orientation
  // leaves it alone.
  if (isHorizontal_ != HeroScreens::IsLandscape()) UpdateMinimalContainerWidth();
}

void WindowGallery::UpdateMinimalContainerWidth() {
  constexpr float shareOfScreen = 0.9f;
  isHorizontal_ = HeroScreens::IsLandscape();
  // A page 1000 wide gives a least width of 900; the least height stays as it was.
  if (Row()) Row()->SetLeast({rectTransform->Width() * shareOfScreen, Row()->Least().y});
}

void WindowGallery::BringIntoView(const UIBase* item) {
  if (dragger && dragger->scrollRect) dragger->scrollRect->Reveal(item->rectTransform);
}

void WindowGallery::Scroll(int32_t step) {
  // An empty row would give std::clamp an upper bound of -1, below its lower one, which is
  // undefined.
  if (Count() == 0) return;
  // The row doesn't wrap around: with five things, a step right from place 4 stays at 4 and
  // selects it again.
  currentItem = std::clamp(currentItem + step, 0, Count() - 1);
  if (dragger) dragger->SetItem(currentItem);
  SelectAt(currentItem);
}

void WindowGallery::Describe(engine::Type& type) {
  type.Field("dragger", &WindowGallery::dragger);
  type.Method("OnScrollLeftSkins", &WindowGallery::OnScrollLeftSkins);
  type.Method("OnScrollRightSkins", &WindowGallery::OnScrollRightSkins);
}
ENGINE_TYPE(WindowGallery)

}  // namespace Morvik
