/*
 * Listens on the UI channel from its start, and answers ProfileLoaded there by requesting the page
 * held in its field. Other messages have no effect.
 */
#include "projects/samples/pages/FirstPage.h"

#include "core/services/ExtensionsBase.h"
#include "engine/objects/Type.h"

namespace Morvik::Samples {

void FirstPage::WhenStarted() { ExtensionsBase::AddSubscriber(StaticType::UI, this); }

void FirstPage::Reaction(Message message, const Params&) {
  if (message == Message::ProfileLoaded)
    ExtensionsBase::Reaction(StaticType::UI, Message::RequestPage, {page});
}

void FirstPage::Describe(engine::Type& type) { type.Field("page", &FirstPage::page); }
ENGINE_TYPE(FirstPage)

}  // namespace Morvik::Samples
