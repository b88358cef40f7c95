/*
 * Answers ToMatchMaker with a request for the battle page. The button is locked before the request
 * goes out, so it is locked already while the subscribers handle it.
 */
#include "screens/menus/WindowGlobalMap.h"

#include "engine/objects/Type.h"
#include "engine/ui/widgets/Button.h"

namespace Morvik {

void WindowGlobalMap::Reaction(Message message, const Params& parameters) {
  Window::Reaction(message, parameters);
  if (message != Message::ToMatchMaker) return;
  if (startBattleButton) startBattleButton->interactable = false;
  ExtensionsBase::Reaction(StaticType::UI, Message::RequestPage, {Page::Battle});
}

void WindowGlobalMap::Describe(engine::Type& type) {
  type.Field("startBattleButton", &WindowGlobalMap::startBattleButton);
}
ENGINE_TYPE(WindowGlobalMap)

}  // namespace Morvik
