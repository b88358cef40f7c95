/*
 * Moves quest numbers between the lists.
 */
#include "combat/diary/Diary.h"

#include <algorithm>

namespace Morvik::QUESTS {

void Diary::Switch(int32_t id) {
  if (std::ranges::find(available_, id) == available_.end()) available_.push_back(id);
  // The count of erased entries tells whether it was followed: Switch(7) twice follows 7, then
  // drops it, yet leaves it available.
  if (std::erase(current_, id) == 0) current_.push_back(id);
}

void Diary::Complete(int32_t id) {
  std::erase(available_, id);
  std::erase(current_, id);
  completed_.push_back(id);
}

}  // namespace Morvik::QUESTS
