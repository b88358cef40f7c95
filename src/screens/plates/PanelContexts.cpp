/*
 * Turns UI messages into context items under one root and keeps a list of them, so that a clear
 * can destroy them together. The list may hold items that have already ended, and each creation
 * drops those first. The fade runs apart from the messages and works on the group's alpha alone.
 */
#include "screens/plates/PanelContexts.h"

#include <utility>

#include "combat/interaction/IContextMessage.h"
#include "combat/interaction/IContextObject.h"
#include "core/helpers/ExtensionMethods.h"
#include "engine/objects/Type.h"
#include "engine/ui/canvas/Group.h"
#include "ui/lists/ListItem.h"
#include "ui/lists/UIItemType.h"

namespace Morvik {

void PanelContexts::Reaction(Message message, const Params& parameters) {
  if (message == Message::CreateContext) CreateContext(parameters);
  if (message == Message::ClearContexts || message == Message::EndGame) ClearItems();
}

void PanelContexts::CreateContext(const Params& parameters) {
  auto* thing = parameters.Get<IContextObject>();
  auto* base = parameters.Get<IContextObjectBase>();
  auto* text = parameters.Get<IContextMessage>();
  // One of the three is enough for an item; the missing ones go to it as null.
  if (!thing && !base && !text) return;
  std::erase_if(items_, [](const Ref<IUIItem>& item) { return !item; });  // many end by themselves
  IUIItem* item = ExtensionMethods::Create(UIItemType::ItemContext, itemsRoot, {thing, base, text});
  items_.emplace_back(item);
}

void PanelContexts::ClearItems() { ListItem::DestroyAll(items_); }

Routine PanelContexts::FadeOut() {
  while (canvasGroup && canvasGroup->alpha > 0) {
    // The step is the frame's time, so the speed doesn't depend on the frame rate: an alpha of 0.5
    // is gone in half a second. Without a group the loop is skipped and the panel goes at once.
    canvasGroup->alpha -= engine::Client::Current().clock.Delta();
    co_await NextFrame();
  }
  engine::Scenes::Destroy(object);
}

void PanelContexts::Describe(engine::Type& type) {
  type.Field("itemsRoot", &PanelContexts::itemsRoot);
  type.Field("canvasGroup", &PanelContexts::canvasGroup);
}
ENGINE_TYPE(PanelContexts)

}  // namespace Morvik
