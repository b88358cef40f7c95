#pragma once

#include <string>
#include <vector>

#include "economy/quests/ReferenceQuestResource.h"

namespace Morvik {

// The range from which a daily task draws its target at one difficulty, and what it then gives.
class ReferenceQuestDifficulty : public ReferenceBase {
 public:
  int64_t difficulty = 0;
  double minValue = 0;
  double maxValue = 0;
  Ref<ReferenceRewardUniversal> reward;

  static void Describe(engine::Type& type);
};

// A daily task. Who hands it out writes its target and its reward into its first grade.
class ReferenceQuestWithDifficulty : public ReferenceQuestResource {
 public:
  std::vector<Ref<ReferenceQuestDifficulty>> difficulties;
  // How many the stored form said there are.
  int64_t difficultiesCount = 0;
  // It may be handed out.
  bool active = true;
  // Only to those whose unit has the ability.
  bool abilityDependent = false;
  std::string dependenceUnit;
  std::string dependenceAbility;
  // Its text shows the target; and a word that goes with that number.
  bool hasCountInName = false;
  bool hasCountTextInName = false;

  // The first row of that difficulty, or none.
  ReferenceQuestDifficulty* TryGetDifficulty(int64_t difficulty) const;

  static void Describe(engine::Type& type);

 protected:
  void Keys(RecordKeys& keys) override;
};

}  // namespace Morvik
