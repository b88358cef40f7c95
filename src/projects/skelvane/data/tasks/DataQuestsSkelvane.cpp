/*
 * Draws the tasks of the day, starts them, and saves and restores the list. ResetDay and
 * ReplaceQuest choose through GetInactiveQuest, and ActivateQuest puts the choice into Quests,
 * sets its target and announces it. The target and reward are also written into the task's
 * reference, where they have to be renewed after loading, which Extract does. Quests holds
 * references to records of the collection, and AlreadyHasQuest keeps a draw from picking one that
 * is in it.
 */
#include "projects/skelvane/data/tasks/DataQuestsSkelvane.h"

#include "core/helpers/ExtensionMethods.h"
#include "core/messages/Message.h"
#include "core/services/BehaviourBase.h"
#include "core/services/ExtensionsBase.h"
#include "core/services/OptionalServices.h"
#include "data/profile/IProfileCommon.h"
#include "economy/quests/ITaskDispatcher.h"
#include "economy/resources/DataResource.h"
#include "engine/maths/Maths.h"
#include "engine/objects/Log.h"
#include "engine/objects/Text.h"

namespace Morvik {

namespace {

// Slot 3 gives "quest_3". Serialize and Extract must both use it, or the saved tasks of the day
// aren't found again.
std::string SavedTaskKey(int64_t slot) { return "quest_" + std::to_string(slot); }

}  // namespace

ITaskDispatcher* DataQuestsSkelvane::TD() { return OptionalServices::TaskDispatcher(); }

DataQuestWithDifficulties* DataQuestsSkelvane::GetQuest(std::string_view id) {
  return As<DataQuestWithDifficulties>(Find(id));
}

DataQuestWithDifficulties* DataQuestsSkelvane::GetActiveQuest(std::string_view id) const {
  for (DataQuestWithDifficulties* quest : Quests) {
    if (quest->ReferenceId() == id) return quest;
  }
  return nullptr;
}

// Choosing

bool DataQuestsSkelvane::IsCandidate(DataQuestWithDifficulties* quest, int64_t difficulty) {
  ReferenceQuestWithDifficulty* task = quest->Reference();
  if (!task || !task->active || !task->TryGetDifficulty(difficulty)) return false;
  // Without a task service no task is held back as unavailable; only those already in the list
  // are.
  return (!TD() || TD()->QuestAvailable(task->Id())) && !AlreadyHasQuest(task->Id());
}

DataQuestWithDifficulties* DataQuestsSkelvane::GetInactiveQuest(int64_t difficulty) {
  std::vector<Ref<DataQuestWithDifficulties>> rarest;
  for (DataQuestWithDifficulties* quest : ItemsOf<DataQuestWithDifficulties>()) {
    if (!IsCandidate(quest, difficulty)) continue;
    // A lower count starts the list afresh. Counts of 2, 1, 1 and 3 leave the two tasks with 1,
    // and the draw is between them.
    if (!rarest.empty() && quest->completed < rarest.front()->completed) rarest.clear();
    if (rarest.empty() || quest->completed == rarest.front()->completed) rarest.push_back(quest);
  }
  return ExtensionMethods::GetAtRandom(std::as_const(rarest));
}

std::string DataQuestsSkelvane::GetInactiveQuest(int32_t slot, int64_t difficulty, IPayer* payer,
                                                 bool replaceAvailable) {
  DataQuestWithDifficulties* quest = GetInactiveQuest(difficulty);
  if (!quest) return "";
  ActivateQuest(quest, difficulty, slot, payer, replaceAvailable);
  return quest->ReferenceId();
}

// Handing out

ReferenceQuestDifficulty* DataQuestsSkelvane::RowOf(DataQuestWithDifficulties* quest) {
  ReferenceQuestDifficulty* row = quest->Reference()->TryGetDifficulty(quest->difficulty);
  if (!row) {
    engine::Log::Error(engine::Text::Format("Can't find difficulty {0} of quest {1}", quest->difficulty,
                                            quest->ReferenceId()));
  }
  return row;
}

void DataQuestsSkelvane::WriteGrade(DataQuestWithDifficulties* quest, ReferenceQuestDifficulty* row) {
  // Throws if there is no grade or no reward. ReferenceQuestsSkelvane::Check reports such tasks.
  ReferenceQuestGrade* grade = quest->Reference()->grades->items.at(0);
  // The goal is a level of the running counter, not an amount from zero: a counter at 40 and a
  // drawn amount of 5 give 45.
  grade->amount = quest->StartAmount + quest->amount;
  ReferenceRewardUniversal* reward = grade->rewards->items.at(0);
  reward->SetResourceType(row->reward->ResourceType());
  reward->SetResourceId(row->reward->ResourceId());
  reward->amount = 1;
}

void DataQuestsSkelvane::ActivateQuest(DataQuestWithDifficulties* quest, int64_t diff, int32_t slot,
                                       IPayer* payer, bool replaceAvailable) {
  // Set before RowOf, which looks the row up by the difficulty in the record.
  quest->difficulty = diff;
  quest->slot = slot;
  // Clamped, so a slot past the end appends: slot 5 with three tasks in the list inserts at index
  // 3.
  Quests.insert(Quests.begin() + std::clamp<int64_t>(slot, 0, std::ssize(Quests)), quest);
  ReferenceQuestDifficulty* row = RowOf(quest);
  if (!row) return;
  // Counts both ends: 3 to 7 gives 7 - 3 + 1 = 5 possible targets.
  const int32_t targets = engine::Maths::ToInt32(row->maxValue - std::trunc(row->minValue) + 1);
  quest->amount = row->minValue + ExtensionMethods::GetRandom(targets);
  // The counter has to be read before WriteGrade, which adds this start to the amount.
  quest->StartAmount = quest->Reference()->ResourceValue();
  WriteGrade(quest, row);
  quest->Init(payer);
  quest->replaceAvailable = replaceAvailable;
  quest->SetState(QuestState::Started);
  // A record can be activated again on a later day; removing first keeps it from being listened to
  // twice.
  quest->OnStateChange.RemoveAll(this);
  quest->OnStateChange.Add(this, &DataQuestsSkelvane::OnQuestStateChanged);
  ExtensionsBase::Reaction(StaticType::UI, Message::QuestsNotification);
  Send();
  OnQuestsChanged();
}

void DataQuestsSkelvane::ResetDay(IPayer* payer) {
  constexpr int64_t advertDifficulty = 2;
  engine::Log::Info("RESET DAY");
  ReferenceQuestsSkelvane* rules = Reference();
  // Empties the list before anything is collected or drawn, so the old tasks no longer count as
  // already handed out and may be drawn again. The loop runs over its own copy.
  for (DataQuestWithDifficulties* quest : std::exchange(Quests, {})) {
    if (quest->State() == QuestState::Completed) quest->Collect(payer);
  }
  rules->timeQuestsRefresh->Update(payer);
  if (auto* bonus =
          ExtensionsBase::GetData<DataResource>(ReferenceType::Resources, "resources.resultModificator"))
    bonus->Set(1.0);

  const auto count = static_cast<int32_t>(rules->count);
  // Two slots share each difficulty: a count of 6 gives 0, 0, 1, 1, 2, 2.
  for (int32_t slot = 0; slot < count; slot++) GetInactiveQuest(slot, slot / 2, payer, true);
  // One that a regular slot has drawn already would be in the list twice.
  std::vector<std::string> adverts = rules->adsQuests;
  std::erase_if(adverts, [&](const std::string& id) { return AlreadyHasQuest(id); });
  // The advert task takes the slot after the regular ones, so with a count of 6 it is slot 6.
  if (DataQuestWithDifficulties* advert = GetQuest(ExtensionMethods::GetAtRandom(std::as_const(adverts))))
    ActivateQuest(advert, advertDifficulty, count, payer, false);
  Send();
}

void DataQuestsSkelvane::ReplaceQuest(int32_t slot, IPayer* payer) {
  if (slot < 0 || slot >= std::ssize(Quests)) return;
  // A reference of its own, because the list's one is erased below and the difficulty is still
  // needed after that.
  const Ref<DataQuestWithDifficulties> replaced = Quests[slot];
  replaced->OnStateChange.RemoveAll(this);
  // Marked as collected without calling Collect, so no reward is requested here.
  replaced->SetStateQuietly(QuestState::Collected);
  // Counts as done once more, which puts it behind tasks with fewer completions in the next draw.
  replaced->completed++;
  // Erased before the draw, so that the new task is inserted at the same index and the others keep
  // their places.
  Quests.erase(Quests.begin() + slot);
  GetInactiveQuest(slot, replaced->difficulty, payer, false);
}

// The saved form

void DataQuestsSkelvane::Extract(engine::Dictionary* fullData) {
  DataQuests::Extract(fullData);
  if (!fullData || !Reference()) return;
  Quests.clear();
  // Goes up to and including count, since the advert task is saved behind the regular ones.
  for (int64_t slot = 0; slot <= Reference()->count; slot++) {
    DataQuestWithDifficulties* quest = GetQuest(fullData->Get<std::string>(SavedTaskKey(slot)));
    // Leaves out empty and unknown ids, tasks without a reference, and repeated ones.
    if (!quest || !quest->Reference() || AlreadyHasQuest(quest->ReferenceId())) continue;
    ReferenceQuestDifficulty* row = RowOf(quest);
    if (!row) return;
    // Uses the start and amount in the record, so loading doesn't draw a new target.
    WriteGrade(quest, row);
    quest->slot = slot;
    quest->Init(BehaviourBase::Payer());
    Quests.push_back(quest);
  }
}

engine::Dictionary* DataQuestsSkelvane::Serialize() {
  engine::Dictionary* dictionary = DataQuests::Serialize();
  // The key comes from the position in the list, not from the slot in the record.
  for (int64_t slot = 0; slot < std::ssize(Quests); slot++)
    dictionary->Set(SavedTaskKey(slot), Quests[slot]->ReferenceId());
  return dictionary;
}

}  // namespace Morvik
