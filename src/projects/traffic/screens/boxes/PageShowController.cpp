/*
 * Switches objects on or off by the current page. The controller hands the page to its options in
 * list order, and each option shows its objects if the page is in its list.
 */
#include "projects/traffic/screens/boxes/PageShowController.h"

#include <algorithm>

#include "core/helpers/ExtensionMethods.h"
#include "engine/objects/Type.h"
#include "engine/ui/layout/Rectangle.h"

namespace Morvik {

void PageShowOption::ProcessPage(Page page) {
  // An option without pages hides its objects on every page.
  const bool isShown = std::ranges::count(pages, page) > 0;
  for (engine::Rectangle* shown : objects) ExtensionMethods::SafeSetGOstate(shown, isShown);
}

void PageShowOption::Describe(engine::Type& type) {
  type.Field("pages", &PageShowOption::pages);
  type.Field("objects", &PageShowOption::objects);
}
ENGINE_TYPE(PageShowOption)

void PageShowController::ProcessPage(Page page) {
  // If two options share an object, the later one in the list decides.
  for (PageShowOption* option : options) {
    if (option) option->ProcessPage(page);
  }
}

void PageShowController::Describe(engine::Type& type) { type.Field("options", &PageShowController::options); }
ENGINE_TYPE(PageShowController)

}  // namespace Morvik
