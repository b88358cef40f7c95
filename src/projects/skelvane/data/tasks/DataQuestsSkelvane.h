#pragma once

#include "economy/quests/DataQuestWithDifficulties.h"
#include "economy/quests/DataQuests.h"
#include "projects/skelvane/data/tasks/ReferenceQuestsSkelvane.h"

namespace Morvik {

class ITaskDispatcher;

// The player's progress in all daily tasks, and the tasks of the day.
class DataQuestsSkelvane
    : public DataCollectionOf<DataQuestWithDifficulties, ReferenceType::Quests, DataQuests> {
 public:
  // The tasks of the day by slot: the regular ones, then the advert task.
  std::vector<Ref<DataQuestWithDifficulties>> Quests;
  engine::Event<> OnQuestsChanged;  // raised after each activation

  ReferenceQuestsSkelvane* Reference() override {
    return As<ReferenceQuestsSkelvane>(DataCollection::Reference());
  }
  // The task service; null in a scene without one.
  ITaskDispatcher* TD();

  // The record of any task, also of one that isn't among those of the day; null for an unknown id.
  DataQuestWithDifficulties* GetQuest(std::string_view id);
  // One of the tasks of the day, or null.
  DataQuestWithDifficulties* GetActiveQuest(std::string_view id) const;
  bool AlreadyHasQuest(std::string_view questID) const { return GetActiveQuest(questID); }

  // Draws a task that may be handed out at this difficulty, among those that were done least often.
  DataQuestWithDifficulties* GetInactiveQuest(int64_t difficulty);
  // Draws one and activates it. Answers its id, which is empty when there is none to draw.
  std::string GetInactiveQuest(int32_t slot, int64_t difficulty, IPayer* payer, bool replaceAvailable);
  // Puts it into the slot, draws its target and starts it.
  void ActivateQuest(DataQuestWithDifficulties* quest, int64_t diff, int32_t slot, IPayer* payer,
                     bool replaceAvailable);
  // Collects what is finished, hands out new tasks and restarts the timer of the day.
  void ResetDay(IPayer* payer);
  // Gives the slot another task of the same difficulty, which can't be replaced again.
  void ReplaceQuest(int32_t slot, IPayer* payer);
  // Listens to the tasks of the day, and does nothing.
  void OnQuestStateChanged(DataQuest*) {}

  // The tasks of the day that it reads take the place of those that it had.
  void Extract(engine::Dictionary* fullData) override;
  engine::Dictionary* Serialize() override;

 private:
  bool IsCandidate(DataQuestWithDifficulties* quest, int64_t difficulty);
  // Writes the target and the reward of the task's difficulty into its first grade.
  static void WriteGrade(DataQuestWithDifficulties* quest, ReferenceQuestDifficulty* row);
  // The row of its difficulty; a missing one is logged.
  static ReferenceQuestDifficulty* RowOf(DataQuestWithDifficulties* quest);
};

}  // namespace Morvik
