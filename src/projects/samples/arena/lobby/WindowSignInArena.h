#pragma once

#include "ui/windows/Window.h"

namespace Morvik::Samples {

// Covers the lobby until its button has sent SignIn, which fills the shop and the hero list. These are made
// anew after each battle: then it stays away, and signs in by itself.
class WindowSignInArena : public Window {
 public:
  void Show(bool show, const Params& parameters = {}) override;

 protected:
  void WhenStarted() override;

 private:
  static bool IsSignedIn();
  Routine SignInAgain();
};

}  // namespace Morvik::Samples
