#pragma once

#include "data/levels/DataLevels.h"

namespace Morvik {

// The player's way through one board. It is also saved that he has painted it with the fewest moves.
class DataLevelPlimsk : public DataLevel {
 public:
  bool IsPerfect() const { return isPerfect_; }
  // Tells nobody: the end of the level does.
  void SetPerfect() { isPerfect_ = true; }

 protected:
  void Keys(RecordKeys& keys) override;

 private:
  bool isPerfect_ = false;
};

class DataLevelsPlimsk : public DataCollectionOf<DataLevelPlimsk, ReferenceType::Scenes, DataLevels> {
 public:
  // None when all are painted.
  DataLevel* FirstUnpainted();
  int64_t CountPainted();

  using DataLevels::Load;
  void Load(engine::Dictionary* dictionary) override;
};

}  // namespace Morvik
