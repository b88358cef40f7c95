/*
 * Sends the game on to Main when Base is the page, both after a page message and when the window
 * starts.
 */
#include "projects/merge/hud/WindowHarbour.h"

#include "engine/objects/Type.h"

namespace Morvik {

// It was made after the request for its page.
void WindowHarbour::WhenStarted() {
  Window::WhenStarted();
  Start(GoToMain());
}

void WindowHarbour::Reaction(Message message, const Params& parameters) {
  Window::Reaction(message, parameters);
  if (message == Message::SetPage && parameters.Get<Page>() == Page::Base) Start(GoToMain());
}

Routine WindowHarbour::GoToMain() {
  co_await FrameEnd();
  // The page may have changed while this waited for the end of the frame, so it is checked only
  // now.
  if (UI()->CurrentPage() == Page::Base)
    ExtensionsBase::Reaction(StaticType::UI, Message::RequestPage, {Page::Main});
}

ENGINE_TYPE(WindowHarbour)

}  // namespace Morvik
