/*
 * Turns a growing play number into a level and moves the number on as levels are ended. Starting
 * and ending both act on the level that the number gives at that moment, so EndLevel completes it
 * before raising the number, and asks for the save last.
 */
#include "data/levels/DataLevels.h"

#include <algorithm>

#include "core/services/ExtensionsBase.h"
#include "data/profile/ProfileBase.h"
#include "engine/objects/Log.h"

namespace Morvik {

DataLevel* DataLevels::LevelAt(int64_t number) {
  const int64_t count = std::ssize(Items());
  if (number < 0 || count == 0) return nullptr;
  constexpr int64_t usualCycleStart = 20;
  ReferenceLevels* references = Reference();
  const int64_t cycleStart = references ? references->startCycle : usualCycleStart;
  const int64_t cycleLength = count - cycleStart - 1;
  // With 50 levels and a start of 20 the cycle is 29 long: number 50 gives 20 + 50 % 29 = 41, and
  // results stay within 20 to 48. With 15 levels the length is -6, so number 15 gives 15 % 15 = 0.
  if (number >= count)
    number = cycleStart >= 0 && cycleLength > 0 ? cycleStart + number % cycleLength : number % count;
  return As<DataLevel>(Items()[number].Get());
}

void DataLevels::SetLevel(int64_t level) {
  current_ = level;
  Send();
}

DataLevel* DataLevels::LevelToPlay() {
  DataLevel* level = CurrentLevel();
  if (!level) engine::Log::Error("All levels complete!");
  return level;
}

void DataLevels::StartLevel() {
  if (DataLevel* level = LevelToPlay()) level->Begin();
}

void DataLevels::EndLevel(bool skip, int64_t moves) {
  DataLevel* level = LevelToPlay();
  // Without a level the number stays as it is and no save is asked for.
  if (!level) return;
  level->End(skip, moves);
  SetLevel(current_ + 1);
  ProfileBase::SaveCurrentSoon();
}

void DataLevels::Load(engine::Dictionary* dictionary) {
  DataCollection::Load(dictionary);
  // Levels that are newer than the stored ones have come behind them.
  Items() = ItemsSorted();
  // A copy from the backend that lacks the levels must not send the player back to the first.
  if (dictionary)
    current_ = std::clamp<int64_t>(ExtensionsBase::Extract<int64_t>(dictionary, "current"), 0, INT32_MAX);
}

engine::Dictionary* DataLevels::Serialize() {
  engine::Dictionary* dictionary = DataCollection::Serialize();
  dictionary->Set("current", current_);
  return dictionary;
}

}  // namespace Morvik
