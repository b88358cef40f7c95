#pragma once

#include "data/levels/DataLevel.h"
#include "data/levels/ReferenceLevels.h"
#include "data/records/DataCollectionOf.h"

namespace Morvik {

// The player's way through all levels. After the last one, those from `startCycle` up to the last but one
// come again and again; in a list too short for that, all of them.
class DataLevels : public DataCollectionOf<DataLevel, ReferenceType::Scenes> {
 public:
  ReferenceLevels* Reference() override { return As<ReferenceLevels>(DataCollection::Reference()); }

  // How many levels were played; it counts on beyond the end of the list.
  int64_t Current() const { return current_; }
  void SetLevel(int64_t level);
  // Tells nobody, so it is saved with the next change.
  void SetCurrent(int64_t level) { current_ = level; }
  // None without levels, and before the first one.
  DataLevel* CurrentLevel() { return LevelAt(current_); }
  DataLevel* PreviousLevel() { return LevelAt(current_ - 1); }
  // Its number for players, from 1.
  std::string CurrentLevelName() const { return std::to_string(current_ + 1); }
  void StartLevel();
  // Completes the current one and goes on to the next. That is saved at once.
  void EndLevel(bool skip, int64_t moves);

  using DataCollection::Load;
  void Load(engine::Dictionary* dictionary) override;
  engine::Dictionary* Serialize() override;

 private:
  DataLevel* LevelAt(int64_t number);
  // The current one, or a line in the log.
  DataLevel* LevelToPlay();

  int64_t current_ = 0;
};

}  // namespace Morvik
