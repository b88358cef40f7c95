#pragma once

#include <cstdint>

namespace Morvik {

// Who takes Escape. A question that lies over the pages without being one goes first: it calls Cover when it
// opens and in each frame of its stay. Pages and panels ask IsReleased.
class EscapeKey {
 public:
  static void Cover();
  // Whether the key was released in this frame, and nothing covers the pages.
  static bool IsReleased();

 private:
  int64_t lastCovered_ = -2;  // a frame
};

}  // namespace Morvik
