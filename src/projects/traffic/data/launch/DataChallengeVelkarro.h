#pragma once

#include "data/records/DataCollectionOf.h"
#include "projects/traffic/data/launch/ReferenceChallengeVelkarro.h"

namespace Morvik {

// A challenge of the launch game as it is played now. None of that is saved.
class DataChallengeVelkarro : public Data {
 public:
  int64_t Target = 0;  // the score to reach
  Ref<ReferenceAdditionalTaskVelkarro> AdditionalTask;

  ReferenceChallengeVelkarro* Reference() override {
    return As<ReferenceChallengeVelkarro>(Data::Reference());
  }
  // How many challenges were passed before it, and how often all of them.
  int64_t Order();
  int64_t Cycle();

  // Draws the task and computes the target.
  void Begin();
  // Any of those that this pass allows, or none.
  ReferenceAdditionalTaskVelkarro* GetAdditionalTask();
  void End(bool skip, int64_t steps);
  // For players.
  std::string GetTaskDescription();
  // The text key of the drawn task; empty without one.
  std::string GetSubTaskDescription();
  // Its text, behind that of the prefix.
  std::string GetSubTaskLine(const std::string& prefixKey);
};

// The player's way through all challenges. After the last one, those from `startCycle` on come again and
// again; in a list too short for that, all of them.
class DataChallengesVelkarro : public DataCollectionOf<DataChallengeVelkarro, ReferenceType::Scenes> {
 public:
  bool IsRestarted = false;         // the next launch repeats the last one
  bool PrematureRestarted = false;  // which hadn't ended yet

  ReferenceChallengesVelkarro* Reference() override {
    return As<ReferenceChallengesVelkarro>(DataCollection::Reference());
  }

  // How many were passed; it counts on beyond the end of the list.
  int64_t Current() const { return current_; }
  void SetCurrent(int64_t count) { current_ = count; }
  // The current one is won, and makes way for the next in the hangar. It is saved as if it already had.
  bool IsPassed() const { return isPassed_; }
  void SetPassed(bool isPassed);
  int64_t Cycle();
  // None without challenges.
  DataChallengeVelkarro* CurrentLevel();
  DataChallengeVelkarro* GetChallenge() { return CurrentLevel(); }
  void StartLevel();
  // Goes on to the next one.
  void EndLevel(bool skip, int64_t moves);

  using DataCollection::Load;
  void Load(engine::Dictionary* dictionary) override;
  engine::Dictionary* Serialize() override;

 private:
  // The current one, or a line in the log.
  DataChallengeVelkarro* LevelToPlay();

  int64_t current_ = 0;
  bool isPassed_ = false;
};

}  // namespace Morvik
