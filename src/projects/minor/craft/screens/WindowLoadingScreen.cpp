/*
 * Passes each message to the base window first, then answers ProfileLoaded with a request for
 * Page::Base, as often as that message comes.
 */
#include "projects/minor/craft/screens/WindowLoadingScreen.h"

#include "core/messages/Message.h"
#include "engine/objects/Type.h"
#include "ui/pages/Page.h"

namespace Morvik::CRAFT {

void WindowLoadingScreen::Reaction(Message message, const Params& parameters) {
  Window::Reaction(message, parameters);
  if (message == Message::ProfileLoaded) Event(Message::RequestPage, {Page::Base});
}
ENGINE_TYPE(WindowLoadingScreen)

}  // namespace Morvik::CRAFT
