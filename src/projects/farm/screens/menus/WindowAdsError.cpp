/*
 * Ties the window's one button to the Base page, once, after the base class has done its own
 * start.
 */
#include "projects/farm/screens/menus/WindowAdsError.h"

#include "engine/objects/Type.h"
#include "projects/farm/board/FarmPages.h"

namespace Morvik {

void WindowAdsError::WhenStarted() {
  Window::WhenStarted();
  FarmPages::Open(btnAction, Page::Base);
}

void WindowAdsError::Describe(engine::Type& type) { type.Field("btnAction", &WindowAdsError::btnAction); }
ENGINE_TYPE(WindowAdsError)

}  // namespace Morvik
