/*
 * Confirms leaving the game: the quit button goes straight to the client, while the two button
 * views play Open after showing, Actuate on the way out and Close once the window is hidden.
 */
#include "projects/skelvane/screens/hub/WindowExitGame.h"

#include "engine/objects/Type.h"
#include "engine/scene/Client.h"
#include "engine/ui/widgets/Button.h"
#include "ui/views/UIAnimationEvent.h"
#include "ui/views/UTExtensions.h"

namespace Morvik {

void WindowExitGame::WhenStarted() {
  WindowSkelvane::WhenStarted();
  UTExtensions::SafeSetPress(closeGameButton, this, [] { engine::Client::Current().RequestQuit(); });
}

void WindowExitGame::ProcessClose(const Params& parameters) {
  // The buttons play Actuate beside the main view, but the closing hangs on view alone. Without a
  // view the buttons do not play it either.
  if (view) UTExtensions::SafeAnimate({viewBtn1, viewBtn2}, UIAnimationEvent::Actuate);
  CloseAfter(view, UIAnimationEvent::Actuate, parameters);
}

void WindowExitGame::AfterShow(const Params& parameters) {
  WindowSkelvane::AfterShow(parameters);
  UTExtensions::SafeAnimate({viewBtn1, viewBtn2}, UIAnimationEvent::Open);
}

void WindowExitGame::AfterHide(const Params& parameters) {
  WindowSkelvane::AfterHide(parameters);
  UTExtensions::SafeAnimate({viewBtn1, viewBtn2}, UIAnimationEvent::Close);
}

void WindowExitGame::Describe(engine::Type& type) {
  type.Field("closeGameButton", &WindowExitGame::closeGameButton);
  type.Field("viewBtn1", &WindowExitGame::viewBtn1);
  type.Field("viewBtn2", &WindowExitGame::viewBtn2);
}
ENGINE_TYPE(WindowExitGame)

}  // namespace Morvik
