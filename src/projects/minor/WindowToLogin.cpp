#include "projects/minor/WindowToLogin.h"

#include "core/messages/Message.h"
#include "core/routines/ICoroutines.h"
#include "engine/objects/Type.h"

namespace Morvik {

void WindowToLogin::Reaction(Message message, const Params& parameters) {
  Window::Reaction(message, parameters);
  if (message != Message::ProfileLoaded) return;
  Event(Message::RequestPage, {Page::Base});
  // The main page takes the place of this window, but not of what runs for everybody.
  Coroutines()->StartStaticCoroutine(this, OpenLogin());
}

Routine WindowToLogin::OpenLogin() {
  co_await FrameEnd();
  ExtensionsBase::Reaction(StaticType::UI, Message::RequestPage, {Page::Login});
}
ENGINE_TYPE(WindowToLogin)

}  // namespace Morvik
