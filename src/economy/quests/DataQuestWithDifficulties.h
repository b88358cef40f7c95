#pragma once

#include "economy/quests/DataQuest.h"
#include "economy/quests/ReferenceQuestWithDifficulty.h"

namespace Morvik {

// A daily task of the player: its resource has to gain `amount` over `StartAmount`.
class DataQuestWithDifficulties : public DataQuest {
 public:
  // Its place in the list of tasks.
  int64_t slot = 0;
  bool replaceAvailable = true;
  int64_t difficulty = -1;

  ReferenceQuestWithDifficulty* Reference() override {
    return As<ReferenceQuestWithDifficulty>(Data::Reference());
  }

  // The value that the resource has to reach; how far that is from the start; and how much of it is done.
  double TargetAmount();
  double TargetDelta() { return TargetAmount() - StartAmount; }
  float CurrentProgress();

  // It begins anew, from what the resource is now.
  void Reset(IPayer* payer) override;
  // The backend is told.
  bool Collect(IPayer* payer) override;

 protected:
  void Keys(RecordKeys& keys) override;

 private:
  ReferenceQuestGrade* FirstGrade();
  double ResourceValue();
};

}  // namespace Morvik
