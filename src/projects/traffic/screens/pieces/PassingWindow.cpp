/*
 * Hides itself on a page request before the base window handles the same message, unless the page
 * is WarningResource or one that CheckPage accepts.
 */
#include "projects/traffic/screens/pieces/PassingWindow.h"

#include "core/messages/Message.h"
#include "engine/objects/Type.h"

namespace Morvik {

void PassingWindow::Reaction(Message message, const Params& parameters) {
  if (message == Message::RequestPage && OnScreen()) {
    const Page next = parameters.Get<Page>();
    if (next != Page::WarningResource && !CheckPage(next)) Show(false);
  }
  Window::Reaction(message, parameters);
}

ENGINE_TYPE(PassingWindow)

}  // namespace Morvik
