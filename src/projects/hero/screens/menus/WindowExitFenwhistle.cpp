/*
 * Quits the game through a single button: the first press changes its label, the second one asks
 * the client to quit.
 */
#include "projects/hero/screens/menus/WindowExitFenwhistle.h"

#include "core/helpers/ExtensionMethods.h"
#include "engine/objects/Type.h"
#include "engine/scene/Client.h"
#include "engine/ui/canvas/TextGraphic.h"
#include "engine/ui/widgets/Button.h"
#include "ui/views/UTExtensions.h"

namespace Morvik {

void WindowExitFenwhistle::WhenStarted() {
  Window::WhenStarted();
  UTExtensions::SafeSetComplete(applyExit, this, &WindowExitFenwhistle::OnTweenExitButton);
}

void WindowExitFenwhistle::OnTweenExitButton() {
  // The exchange hands back the old flag while setting it, so the first call goes on to the label
  // and the next one leaves here.
  if (std::exchange(isArmed_, true)) return engine::Client::Current().RequestQuit();
  ExtensionMethods::SafeSetText(exitLabel, ExtensionMethods::Translate("exit_hero_again"));
}

void WindowExitFenwhistle::Describe(engine::Type& type) {
  type.Field("applyExit", &WindowExitFenwhistle::applyExit);
  type.Field("exitLabel", &WindowExitFenwhistle::exitLabel);
}
ENGINE_TYPE(WindowExitFenwhistle)

}  // namespace Morvik
