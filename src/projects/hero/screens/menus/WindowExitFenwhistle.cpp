#include "projects/hero/screens/menus/WindowExitFenwhistle.h"

#include "engine/objects/Type.h"
#include "engine/scene/Client.h"
#include "engine/ui/widgets/Button.h"
#include "ui/views/UTExtensions.h"

namespace Morvik {

void WindowExitFenwhistle::WhenStarted() {
  Window::WhenStarted();
  UTExtensions::SafeSetComplete(applyExit, this, &WindowExitFenwhistle::OnTweenExitButton);
}

void WindowExitFenwhistle::OnTweenExitButton() {
  if (std::exchange(isArmed_, true)) engine::Client::Current().RequestQuit();
}

void WindowExitFenwhistle::Describe(engine::Type& type) {
  type.Field("applyExit", &WindowExitFenwhistle::applyExit);
}
ENGINE_TYPE(WindowExitFenwhistle)

}  // namespace Morvik
