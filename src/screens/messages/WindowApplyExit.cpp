/*
 * Asks for confirmation before a change of page, remembers the page that came with the question
 * and passes it on after a yes.
 */
#include "screens/messages/WindowApplyExit.h"

#include "core/helpers/ExtensionMethods.h"
#include "engine/objects/Type.h"
#include "engine/ui/canvas/TextGraphic.h"

namespace Morvik {

void WindowApplyExit::Reaction(Message message, const Params& parameters) {
  Window::Reaction(message, parameters);
  if (message == Message::ApplyExitWindowData) {
    ExtensionMethods::SafeSetText(captionText, parameters.Get<std::string>());
    windowAfterApply_ = parameters.Get<Page>();
  }
  // The answer sent below has the same message type as the button's. Its true fails this test, so
  // the window doesn't react to its own answer in a loop.
  if (message == Message::ApplyWindowApply && !parameters.Get<bool>()) {
    Event(Message::ApplyWindowApply, {windowAfterApply_, true});
    Show(false);
  }
  if (message == Message::ApplyWindowCancel) Show(false);
}

void WindowApplyExit::Show(bool show, const Params& parameters) {
  Window::Show(show, parameters);
  transform->SetSiblingIndex(INT32_MAX);  // on top
}

void WindowApplyExit::Describe(engine::Type& type) {
  type.Field("captionText", &WindowApplyExit::captionText);
}
ENGINE_TYPE(WindowApplyExit)

}  // namespace Morvik
