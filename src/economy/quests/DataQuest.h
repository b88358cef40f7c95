#pragma once

#include "data/records/Data.h"
#include "economy/quests/QuestState.h"
#include "economy/quests/ReferenceQuest.h"

namespace Morvik {

// The player's progress in a quest. It is Started, Completed when the target of its grade is reached, and
// then, when the reward is taken, Started at the next grade or Collected for good.
class DataQuest : public Data {
 public:
  // Who writes to these calls Send afterwards.
  int64_t completed = 0;  // how often
  double amount = 0;
  double LastAmount = 0;   // of the watched resource, when it was last looked at
  double StartAmount = 0;  // of the watched resource, when a daily task began
  engine::Event<DataQuest*> OnStateChange;

  ReferenceQuest* Reference() override { return As<ReferenceQuest>(Data::Reference()); }
  // Of its current grade. To set it tells nobody.
  int64_t Level() const { return level_; }
  void SetLevel(int64_t level) { level_ = level; }
  ReferenceQuestGrade* CurrentGrade();
  ReferenceQuestGrade* NextGrade();

  QuestState State() const { return state_; }
  // A new one is told to OnStateChange, the UI and the record's listeners.
  void SetState(QuestState state);
  // Tells nobody.
  void SetStateQuietly(QuestState state) { state_ = state; }
  double Amount() const { return amount; }
  void SetAmount(double value);
  void IncrementAmount(double delta) { SetAmount(amount + delta); }
  // Tells nobody.
  void SetLastAmount(double value) { LastAmount = value; }

  virtual void Init(IPayer* payer);
  virtual void Complete();
  // Pays the reward and goes on. False only for a quest that is collected already.
  virtual bool Collect(IPayer* payer);

 protected:
  void Keys(RecordKeys& keys) override;

 private:
  int64_t level_ = 0;
  QuestState state_ = QuestState::Started;
};

}  // namespace Morvik
