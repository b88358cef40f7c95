#pragma once

#include "core/services/StaticBehaviour.h"
#include "economy/prices/ReferencePriceAds.h"
#include "economy/quests/ITaskDispatcher.h"

namespace Morvik {

class DataQuestWithDifficulties;
class DataQuestsSkelvane;
class DataResources;

// Counts what the player does for his daily tasks, begins each new day, and replaces a task for an advert.
class TaskDispatcher : public StaticBehaviour, public virtual ITaskDispatcher {
 public:
  bool debugEnabled = false;                                   // logs every increment
  int32_t slotToReplace = -1;                                  // the slot whose advert is running
  Ref<ReferencePriceAds> rewarded = New<ReferencePriceAds>();  // the price of a replacement

  Morvik::StaticType StaticType() override { return StaticType::TaskDispatcher; }
  void Reaction(Message message, const Params& parameters) override;

  // The player's tasks and resources; null without a profile.
  DataQuestsSkelvane* Data();
  DataResources* DataRes();

  bool DebugEnabled() override { return debugEnabled; }
  std::vector<Ref<Morvik::Data>> Quests() override;
  Morvik::Data* GetQuest(const std::string& id) override;
  void ResetDay() override;
  void Increment(const std::string& questID, double increment) override;
  bool QuestAvailable(const std::string& id) override;
  // Shows an advert, and then replaces the task in this slot.
  void ReplaceQuest(int32_t index);

  static void Describe(engine::Type& type);

 protected:
  void WhenStarted() override;

 private:
  void OnProfileLoaded();
  void OnBattleLoaded();
  // The task in `slotToReplace`; null unless it is started.
  DataQuestWithDifficulties* StartedTaskToReplace();
  void OnAdvertEnded(DataQuestWithDifficulties* task, bool watched);
  Routine WatchDay();
  void RestartSessionTasks();

  Link<DataQuestsSkelvane> data_;
  Link<DataResources> dataRes_;
};

}  // namespace Morvik
