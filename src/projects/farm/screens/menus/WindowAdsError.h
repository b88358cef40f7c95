#pragma once

#include "ui/windows/Window.h"

namespace Morvik {

// An advert was not available, or was broken off: nothing is given for it.
class WindowAdsError : public Window {
 public:
  Ref<engine::Button> btnAction;

  static void Describe(engine::Type& type);

 protected:
  void WhenStarted() override;
};

}  // namespace Morvik
