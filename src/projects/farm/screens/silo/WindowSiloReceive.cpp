#include "projects/farm/screens/silo/WindowSiloReceive.h"

#include "engine/objects/Type.h"
#include "projects/farm/board/FarmPages.h"
#include "ui/views/UTExtensions.h"

namespace Morvik {

void WindowSiloReceive::WhenStarted() {
  Window::WhenStarted();
  FarmPages::Open(btnClose, Page::Base);
  UTExtensions::SafeSetPress(btnAction, this, &WindowSiloReceive::Action);
}

void WindowSiloReceive::Action() {
  ExtensionsBase::Reaction(StaticType::UI, Message::SiloReceived);
  FarmPages::Request({Page::Base});
}

void WindowSiloReceive::Describe(engine::Type& type) {
  type.Field("btnClose", &WindowSiloReceive::btnClose);
  type.Field("btnAction", &WindowSiloReceive::btnAction);
}
ENGINE_TYPE(WindowSiloReceive)

}  // namespace Morvik
