#pragma once

namespace Morvik {

// What a match tells on pages that close by themselves: kills, pick-ups, the time left.
class BattleNotice {
 public:
  // It must not take the place of a window that waits for an answer.
  static bool MayShow();
};

}  // namespace Morvik
