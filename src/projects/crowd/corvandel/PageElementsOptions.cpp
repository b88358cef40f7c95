/*
 * Tells whether one element of a header is to be seen on a given page.
 */
#include "projects/crowd/corvandel/PageElementsOptions.h"

#include <algorithm>

#include "engine/objects/Type.h"
#include "engine/ui/layout/Rectangle.h"
#include "ui/pages/Page.h"

namespace Morvik::UI::CORVANDEL {

bool PageElementsOptions::IsOn(Page page) const {
  // A page listed twice does no harm, since it only matters that the count is above zero.
  return pagesWithElement.empty() || std::ranges::count(pagesWithElement, page) > 0;
}

void PageElementsOptions::Describe(engine::Type& type) {
  type.Field("rectElement", &PageElementsOptions::rectElement);
  type.Field("pagesWithElement", &PageElementsOptions::pagesWithElement);
}
ENGINE_TYPE(PageElementsOptions)

}  // namespace Morvik::UI::CORVANDEL
