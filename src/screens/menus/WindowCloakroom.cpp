/*
 * Subscribes the window to the UI messages when it starts, and registers CloseWindow with the type
 * as a method with a name.
 */
#include "screens/menus/WindowCloakroom.h"

#include "core/services/ExtensionsBase.h"
#include "engine/objects/Type.h"

namespace Morvik {

void WindowCloakroom::WhenStarted() {
  Window::WhenStarted();
  ExtensionsBase::AddSubscriber(StaticType::UI, this);  // whatever its senders
}

void WindowCloakroom::Describe(engine::Type& type) {
  type.Method("CloseWindow", &WindowCloakroom::CloseWindow);
}
ENGINE_TYPE(WindowCloakroom)

}  // namespace Morvik
