/*
 * Turns MainMenuToExit into ApplyExitWindow with a translated caption and Page::None, once the
 * base class has handled the message.
 */
#include "ui/common/menus/WindowMainMenu.h"

#include "core/helpers/ExtensionMethods.h"
#include "engine/objects/Type.h"

namespace Morvik {

void WindowMainMenu::Reaction(Message message, const Params& parameters) {
  Window::Reaction(message, parameters);
  if (message == Message::MainMenuToExit)
    Event(Message::ApplyExitWindow, {ExtensionMethods::Translate("iExitCaption"), Page::None});
}

ENGINE_TYPE(WindowMainMenu)

}  // namespace Morvik
