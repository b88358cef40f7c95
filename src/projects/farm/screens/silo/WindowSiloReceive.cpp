/*
 * Closes from either of two buttons and announces SiloReceived on the way. The message is sent in
 * Close rather than in Take, so a call of Close from elsewhere announces it as well.
 */
#include "projects/farm/screens/silo/WindowSiloReceive.h"

#include "engine/objects/Type.h"
#include "ui/views/UTExtensions.h"

namespace Morvik {

void WindowSiloReceive::WhenStarted() {
  Window::WhenStarted();
  for (engine::Button* button : {btnClose.Get(), btnAction.Get()})
    UTExtensions::SafeSetPress(button, this, &WindowSiloReceive::Take);
}

void WindowSiloReceive::Close(float timeout, const Params& parameters) {
  // Sent before the base class begins to close the window.
  ExtensionsBase::Reaction(StaticType::UI, Message::SiloReceived);
  Window::Close(timeout, parameters);
}

void WindowSiloReceive::Describe(engine::Type& type) {
  type.Field("btnClose", &WindowSiloReceive::btnClose);
  type.Field("btnAction", &WindowSiloReceive::btnAction);
}
ENGINE_TYPE(WindowSiloReceive)

}  // namespace Morvik
