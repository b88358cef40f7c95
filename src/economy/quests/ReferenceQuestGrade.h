#pragma once

#include <string>

#include "data/references/Reference.h"
#include "data/references/ReferenceCollectionOf.h"
#include "economy/rewards/ReferenceRewardUniversal.h"

namespace Morvik {

// One rung of a quest.
class ReferenceQuestGrade : public Reference {
 public:
  // The first one has 0.
  int64_t level = 1;
  // The target.
  double amount = 1;
  // Quests for a resource pay the list, all others the single one.
  Ref<ReferenceRewardUniversal> reward;
  Ref<ReferenceRewardsUniversal> rewards = New<ReferenceRewardsUniversal>();
  // Shown while it isn't reached.
  std::string iconUnactive;

  static void Describe(engine::Type& type);

 protected:
  void Keys(RecordKeys& keys) override;
};

class ReferenceQuestGrades : public ReferenceCollectionOf<ReferenceQuestGrade> {
 public:
  // Of two with the same level the later counts. It stays as it is first built.
  const engine::Map<int64_t, Ref<ReferenceQuestGrade>>& ItemsByLevel();
  // None when there is no such level.
  ReferenceQuestGrade* At(int64_t level);

 private:
  engine::Map<int64_t, Ref<ReferenceQuestGrade>> itemsByLevel_;
};

}  // namespace Morvik
