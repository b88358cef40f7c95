/*
 * Sends the UI service a request for a page when the button on the same object is clicked.
 */
#include "ui/pages/PageButton.h"

#include "core/messages/Message.h"
#include "core/services/ExtensionsBase.h"
#include "engine/objects/Type.h"
#include "engine/scene/SceneObject.h"
#include "engine/ui/widgets/Button.h"

namespace Morvik {

void PageButton::WhenStarted() {
  if (auto* button = object->Get<engine::Button>()) {
    // The page is read at the click, so a change of the field after the start still counts.
    button->clicked.Add(this,
                        [this] { ExtensionsBase::Reaction(StaticType::UI, Message::RequestPage, {page}); });
  }
}

void PageButton::Describe(engine::Type& type) { type.Field("page", &PageButton::page); }
ENGINE_TYPE(PageButton)

}  // namespace Morvik
