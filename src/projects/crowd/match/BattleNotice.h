#pragma once

#include <string>

namespace Morvik {

// What a match tells on pages that close by themselves: kills, pick-ups, the time left.
class BattleNotice {
 public:
  // It must not take the place of a window that waits for an answer.
  static bool MayShow();
  // The people whom a victory brings.
  static int32_t Gain();
  // As in "+25".
  static std::string GainText();
};

}  // namespace Morvik
