/*
 * On use it does all that the base reactor does, the report included, and then asks the UI for its
 * page.
 */
#include "combat/highlights/InteractiveReactorSetPage.h"

#include "core/messages/Message.h"
#include "core/services/ExtensionsBase.h"
#include "engine/objects/Type.h"

namespace Morvik {

void InteractiveReactorSetPage::Use(int32_t playerId) {
  InteractiveReactor::Use(playerId);
  // Sent even when there is no animator or container.
  ExtensionsBase::Reaction(StaticType::UI, Message::RequestPage, {page});
}

void InteractiveReactorSetPage::Describe(engine::Type& type) {
  type.Field("page", &InteractiveReactorSetPage::page);
}
ENGINE_TYPE(InteractiveReactorSetPage)

}  // namespace Morvik
