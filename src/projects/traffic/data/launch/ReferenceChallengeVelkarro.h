#pragma once

#include "data/references/Reference.h"
#include "data/references/ReferenceCollectionOf.h"
#include "economy/rewards/ReferenceRewardUniversal.h"
#include "projects/traffic/BonusType.h"
#include "projects/traffic/TasksTypes.h"

namespace Morvik {

// An extra task of a challenge. Its template is the thing that is to be touched.
class ReferenceAdditionalTaskVelkarro : public Reference {
 public:
  TasksTypes taskType = TasksTypes::pick;
  int64_t numberCycleForStart = 0;  // the first pass through all challenges in which it may be drawn
  int64_t targetToComplete = 0;     // touches, or metres
  int64_t countTarget = 0;          // things on the stage
  Morvik::BonusType bonusType = Morvik::BonusType::AddPoints;
  float bonusValue = 0;
  Ref<ReferenceRewardUniversal> reward;
  std::string rewardsName = "game.addTask";  // the statistic that counts it

  TasksTypes TaskType() const { return taskType; }
  int64_t NumberCycleForStart() const { return numberCycleForStart; }
  int64_t TargetToComplete() const { return targetToComplete; }
  int64_t CountTarget() const { return countTarget; }
  Morvik::BonusType BonusType() const { return bonusType; }
  float BonusValue() const { return bonusValue; }
  ReferenceRewardUniversal* Reward() const { return reward; }
  const std::string& RewardsName() const { return rewardsName; }

  static void Describe(engine::Type& type);

 protected:
  void Keys(RecordKeys& keys) override;
};

class ReferenceAdditionalTasksVelkarro
    : public ReferenceCollectionOf<ReferenceAdditionalTaskVelkarro, ReferenceType::Items> {
 public:
  // The next task: its order and id are its place, whatever the dictionary says.
  IReference* CreateItem(Dictionary* dictionary) override;
};

// A challenge of the launch game. The stage of its name belongs to it.
class ReferenceChallengeVelkarro : public Reference {
 public:
  int64_t target = 50;   // the score to reach
  int64_t addition = 5;  // added in each further pass through all challenges
  int64_t maxTarget = 100;
  bool needChangeMassageContext = false;   // the label at the driver follows the score
  bool needChangePositionContext = false;  // and the driver
  Ref<ReferenceAdditionalTasksVelkarro> additionalTasks = New<ReferenceAdditionalTasksVelkarro>();

  int64_t Target() const { return target; }
  int64_t Addition() const { return addition; }
  int64_t MaxTarget() const { return maxTarget; }
  bool NeedChangeMessageContext() const { return needChangeMassageContext; }
  bool NeedChangePositionContext() const { return needChangePositionContext; }

  static void Describe(engine::Type& type);
};

// In the order of play.
class ReferenceChallengesVelkarro
    : public ReferenceCollectionOf<ReferenceChallengeVelkarro, ReferenceType::Scenes> {
 public:
  int32_t startCycle = 20;  // the index from which they repeat

  int32_t StartCycle() const { return startCycle; }
  // As with the tasks.
  IReference* CreateItem(Dictionary* dictionary) override;

  static void Describe(engine::Type& type);
};

}  // namespace Morvik
