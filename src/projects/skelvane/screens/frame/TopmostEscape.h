#pragma once

#include "ui/pages/Page.h"

namespace Morvik {

// Tells a page whether Escape is meant for it. The key that closes a panel or a page above it is still
// released in that frame, and must not close this page too.
class TopmostEscape {
 public:
  // Call it in every frame.
  bool IsReleased(Page page);

 private:
  int64_t lastFrameOnTop_ = -1;
};

}  // namespace Morvik
