/*
 * Shows itself only while the profile has not seen a SignIn. In a later lobby it hides at the
 * start and sends the message itself.
 */
#include "projects/samples/arena/lobby/WindowSignInArena.h"

#include "core/routines/ICoroutines.h"
#include "engine/objects/Type.h"
#include "projects/samples/arena/lobby/ProfileArena.h"

namespace Morvik::Samples {

bool WindowSignInArena::IsSignedIn() {
  const ProfileArena* profile = ProfileArena::Current();
  // Without an arena profile the player counts as not signed in.
  return profile && profile->IsSignedIn();
}

void WindowSignInArena::WhenStarted() {
  Window::WhenStarted();
  if (!IsSignedIn()) return;
  Show(false);
  Coroutines()->StartStaticCoroutine(this, SignInAgain());
}

Routine WindowSignInArena::SignInAgain() {
  co_await FrameEnd();  // the other windows have started by then
  Event(Message::SignIn, {});
}

void WindowSignInArena::Show(bool show, const Params& parameters) {
  // Once he is signed in, a call to show the window hides it instead, whoever makes it.
  Window::Show(show && !IsSignedIn(), parameters);
}

ENGINE_TYPE(WindowSignInArena)

}  // namespace Morvik::Samples
