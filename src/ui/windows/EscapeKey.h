#pragma once

#include <cstdint>

#include "ui/pages/Page.h"

namespace Morvik {

// Who takes Escape. A question that lies over the pages without being one goes first: it calls Cover when it
// opens and in each frame of its stay. Pages and panels ask IsReleased.
class EscapeKey {
 public:
  static void Cover();
  // Whether the key was released in this frame, and neither a question nor an advert covers the pages.
  static bool IsReleased();
  // Whether windows of this page may use the key in this frame. The window that the first one opens may have
  // its turn later in the frame, and would take the same key for its own.
  static bool Take(Page page);

 private:
  int64_t lastCovered_ = -2;  // a frame
  int64_t lastTaken_ = -1;    // a frame
  Page taker_ = Page::None;
};

}  // namespace Morvik
