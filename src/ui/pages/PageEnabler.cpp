/*
 * Listens to the UI service and switches its object by whether the page just set is in its list.
 */
#include "ui/pages/PageEnabler.h"

#include <algorithm>

#include "core/services/ExtensionsBase.h"
#include "engine/objects/Type.h"
#include "engine/scene/SceneObject.h"

namespace Morvik {

void PageEnabler::WhenStarted() {
  ExtensionsBase::AddSubscriber(StaticType::UI, this);
  // Hiding comes after subscribing, so that a later SetPage can switch the object on again.
  if (hideOnStart) object->SetActive(false);
}

void PageEnabler::Reaction(Message message, const Params& parameters) {
  if (message != Message::SetPage) return;
  const Page page = parameters.Get<Page>();
  const bool isListed = std::ranges::count(pages, page) > 0;
  // With only Shop listed, Shop switches the object on, Main switches it off, and WarningResource
  // leaves it as it is.
  if (isListed || page != Page::WarningResource) object->SetActive(isListed);
}

void PageEnabler::Describe(engine::Type& type) {
  type.Field("pages", &PageEnabler::pages);
  type.Field("hideOnStart", &PageEnabler::hideOnStart);
}
ENGINE_TYPE(PageEnabler)

}  // namespace Morvik
