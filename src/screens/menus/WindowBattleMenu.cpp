/*
 * Answers the choices of the battle menu, each of which ends by hiding it. Leaving, for the base
 * or altogether, is first handed on as an ApplyExitWindow event with a caption and a page. The
 * window also puts itself last among its siblings when it is created and at each Show.
 */
#include "screens/menus/WindowBattleMenu.h"

#include "core/helpers/ExtensionMethods.h"
#include "core/services/ExtensionsBase.h"
#include "engine/objects/Type.h"

namespace Morvik {

void WindowBattleMenu::WhenCreated() {
  Window::WhenCreated();
  ToTop();
}

void WindowBattleMenu::WhenStarted() {
  Window::WhenStarted();
  ExtensionsBase::AddSubscriber(StaticType::UI, this);  // whatever its senders
}

void WindowBattleMenu::WhenDestroyed() {
  engine::Log::Info(Description() + " destroyed", this);
  Window::WhenDestroyed();
}

void WindowBattleMenu::Show(bool show, const Params& parameters) {
  Window::Show(show, parameters);
  // Done again because siblings added since the last time would otherwise come after it.
  ToTop();
}

void WindowBattleMenu::Reaction(Message message, const Params& parameters) {
  Window::Reaction(message, parameters);
  switch (message) {
    case Message::BattleMenuToExit:
      Event(Message::ApplyExitWindow, {ExtensionMethods::Translate("iExitCaption"), Page::None});
      return Hide();
    case Message::BattleMenuToBase:
      Event(Message::ApplyExitWindow, {ExtensionMethods::Translate("iToBaseCaption"), true, Page::Base});
      return Hide();
    case Message::ExitMenuReturn:
    case Message::EndPause:
      // Only the way back into the battle locks the cursor; the two questions above send nothing
      // about it.
      Event(Message::LockCursor, {true});
      return Hide();
    default:
      return;
  }
}

ENGINE_TYPE(WindowBattleMenu)

}  // namespace Morvik
