/*
 * Listens for messages to the UI and, when the player wants to leave, sends on a request for the
 * exit window instead of quitting here.
 */
#include "screens/menus/WindowMainMenu.h"

#include "core/helpers/ExtensionMethods.h"
#include "core/services/ExtensionsBase.h"
#include "engine/objects/Type.h"

namespace Morvik {

void WindowMainMenu::WhenStarted() {
  Window::WhenStarted();
  ExtensionsBase::AddSubscriber(StaticType::UI, this);  // whatever its senders
}

void WindowMainMenu::Reaction(Message message, const Params& parameters) {
  Window::Reaction(message, parameters);
  // The base window has already handled the message, so this only adds to it.
  if (message == Message::MainMenuToExit)
    Event(Message::ApplyExitWindow, {ExtensionMethods::Translate("iExitCaption"), Page::None});
}

ENGINE_TYPE(WindowMainMenu)

}  // namespace Morvik
