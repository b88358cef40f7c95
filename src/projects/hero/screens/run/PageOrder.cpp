/*
 * Switches a canvas to another sorting order while the current page is in its list, and back to
 * the order it started with on other pages.
 */
#include "projects/hero/screens/run/PageOrder.h"

#include <algorithm>

#include "core/services/ExtensionsBase.h"
#include "engine/objects/Type.h"
#include "engine/ui/canvas/Canvas.h"

namespace Morvik {

void PageOrder::WhenStarted() {
  canvas_ = object->Get<engine::Canvas>();
  // Without a canvas it never subscribes, which is why Reaction can use canvas_ unchecked.
  if (!canvas_) return;
  usualOrder_ = canvas_->sortingOrder;
  ExtensionsBase::AddSubscriber(StaticType::UI, this);
}

void PageOrder::Reaction(Message message, const Params& parameters) {
  const Page page = parameters.Get<Page>();
  if (message != Message::SetPage || page == Page::None) return;
  canvas_->sortingOrder = std::ranges::find(pages, page) == pages.end() ? usualOrder_ : order;
}

void PageOrder::Describe(engine::Type& type) {
  type.Field("pages", &PageOrder::pages);
  type.Field("order", &PageOrder::order);
}
ENGINE_TYPE(PageOrder)

}  // namespace Morvik
