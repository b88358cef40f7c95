/*
 * Keeps the player's daily tasks in step with the game, driven by the messages in Reaction. A
 * loaded profile starts a coroutine that looks at the day once a second, then restarts the session
 * tasks and counts the upgrades made offline; a loaded battle restarts the session tasks again.
 * Progress arrives through Increment, which finds the active task by id and raises the resource
 * behind it. A replacement spans an advert, so the slot and the task noted at the request are
 * compared with the current list when the advert ends.
 */
#include "projects/skelvane/data/tasks/TaskDispatcher.h"

#include "core/debug/DebugTools.h"
#include "core/helpers/ExtensionMethods.h"
#include "core/messages/Message.h"
#include "core/routines/ICoroutines.h"
#include "core/services/ExtensionsBase.h"
#include "data/profile/ProfileBase.h"
#include "economy/ranks/IRankSystem.h"
#include "economy/resources/DataResource.h"
#include "economy/resources/DataResources.h"
#include "engine/objects/Type.h"
#include "engine/scene/Client.h"
#include "projects/skelvane/data/characters/DataUnitsSkelvane.h"
#include "projects/skelvane/data/tasks/DataQuestsSkelvane.h"
#include "world/maps/DataSceneBase.h"

namespace Morvik {

namespace {

// The day may begin before the rank system knows the current rank.
bool HasNextRank(DataResource* experience) {
  IRankSystem* ranks = BehaviourBase::RankSystem();
  // The largest int32 value stands for more experience than any rank asks for, so its rank is the
  // top one. While the two ranks differ there is still one to reach.
  return ranks->GetRank(experience->Value()) != ranks->GetRank(INT32_MAX);
}

bool HasNextGrade(DataUnitsSkelvane* units) {
  // One unit below its highest level is enough. Without units all_of is true, so the answer is
  // false.
  return !std::ranges::all_of(units->ItemsOf<DataUnitSkelvane>(), &DataUnitSkelvane::MaxLevel);
}

}  // namespace

DataQuestsSkelvane* TaskDispatcher::Data() {
  // An empty link is looked up again at the next call, so asking before the profile exists doesn't
  // fix the answer to null.
  if (!data_) data_ = ExtensionsBase::GetDatas<DataQuestsSkelvane>(ReferenceType::Quests);
  return data_;
}

DataResources* TaskDispatcher::DataRes() {
  if (!dataRes_) dataRes_ = ExtensionsBase::GetDatas<DataResources>(ReferenceType::Resources);
  return dataRes_;
}

std::vector<Ref<Data>> TaskDispatcher::Quests() { return {Data()->Quests.begin(), Data()->Quests.end()}; }

Data* TaskDispatcher::GetQuest(const std::string& id) { return Data()->GetActiveQuest(id); }

void TaskDispatcher::Increment(const std::string& questID, double increment) {
  DataQuestWithDifficulties* quest = Data()->GetActiveQuest(questID);
  // Callers report progress without knowing today's tasks; an id that isn't active is dropped
  // here.
  if (!quest) return;
  if (debugEnabled) {
    DebugTools::Log(DebugSubject::DEV2, ExtensionMethods::Color("QUEST increment {0} {1}", "green"), questID,
                    increment);
  }
  // The progress is kept in the resource that the task's reference points to, not in the task
  // itself.
  if (auto* counter = quest->Reference()->resource.GetData<DataResource>()) counter->Increment(increment);
}

bool TaskDispatcher::QuestAvailable(const std::string& id) {
  // These two tasks can be done only while something is left to raise, so they are decided before
  // the general lookup.
  if (id == "tasks.levelUpAccount")
    return HasNextRank(DataRes()->GetItem<DataResource>("resources.experience"));
  if (id == "tasks.upgradeCharacter")
    return HasNextGrade(ExtensionsBase::GetDatas<DataUnitsSkelvane>(ReferenceType::Units));
  DataQuestWithDifficulties* quest = Data()->GetQuest(id);
  ReferenceQuestWithDifficulty* task = quest ? quest->Reference() : nullptr;
  // The pointer becomes the answer: an unknown task gives false, and one that depends on no
  // ability gives true.
  if (!task || !task->abilityDependent) return task;
  auto* unit = ExtensionsBase::GetData<DataUnitSkelvane>(ReferenceType::Units, task->dependenceUnit);
  // The unit must have reached the level that the ability asks for: with 5 as that level, a unit
  // at 4 fails and one at 5 passes. A missing unit also gives false.
  return unit && unit->Level >= unit->Reference()->abilities->GetAbilityLevel(task->dependenceAbility);
}

// Messages

void TaskDispatcher::WhenStarted() { ExtensionsBase::AddSubscriber(StaticType::UI, this); }

void TaskDispatcher::Reaction(Message message, const Params& parameters) {
  switch (message) {
    case Message::ProfileLoaded:
      return OnProfileLoaded();
    case Message::LevelLoaded:
      // The payload may hold no map, which counts as no battle.
      if (auto* map = parameters.Get<DataSceneBase>(); map && map->IsBattle()) OnBattleLoaded();
      return;
    case Message::QuestSkip:
      return ReplaceQuest(parameters.Get<int32_t>());
    default:
      return;
  }
}

void TaskDispatcher::OnProfileLoaded() {
  Coroutines()->StartStaticCoroutine(this, WatchDay());
  RestartSessionTasks();
  // After the first look at the day, so that they count for today's tasks.
  auto* units = ExtensionsBase::GetDatas<DataUnitsSkelvane>(ReferenceType::Units);
  // Zero upgrades, or no units, skip the call.
  if (const int32_t upgrades = units ? units->TakeOfflineUpgrades() : 0)
    Increment("tasks.upgradeCharacter", upgrades);
}

void TaskDispatcher::OnBattleLoaded() {
  RestartSessionTasks();
  // Stores a moment on the client's clock, not a duration, so each battle begins with a fresh
  // mark.
  if (auto* lastBreak = DataRes()->GetItem<DataResource>("resources.tasks.2doors5secondsTimer"))
    lastBreak->Set(engine::Client::Current().clock.Now());
}

void TaskDispatcher::RestartSessionTasks() {
  // The loop walks a copy, so a change to the list during a Reset can't break the iteration.
  for (DataQuestWithDifficulties* quest : std::vector(Data()->Quests)) {
    // Only started tasks go back to the beginning; a completed one keeps its state.
    if (quest->Reference()->sessionQuest && quest->State() == QuestState::Started) quest->Reset(Payer());
  }
}

// The day

Routine TaskDispatcher::WatchDay() {
  while (true) {
    // With a period of 86400 seconds, 86400 left still waits, while 90000 or 0 begins a new day.
    RequirementTimeResource* day = Data()->Reference()->timeQuestsRefresh;
    // More than a day is left after the device's clock has been set back.
    if (day->Left() > static_cast<double>(day->seconds) || day->Left() <= 0) ResetDay();
    // Hands control back between two looks; without it the loop would never let the game go on.
    co_await Seconds(1);
  }
}

void TaskDispatcher::ResetDay() {
  DebugTools::Log(DebugSubject::DEV2, "RefreshQuests");
  // The tasks change before the save and the message below: the save has to contain the new day,
  // and windows have to find the new tasks.
  Data()->ResetDay(Payer());
  // A match saves only at its end. If it is killed before, the finished tasks would be paid again.
  auto* profile = As<ProfileBase>(Profile());
  if (profile && !profile->AllowSave()) profile->SaveImmediate();
  ExtensionsBase::Reaction(StaticType::UI, Message::QuestsRefreshed);
}

// Replacing a task

void TaskDispatcher::ReplaceQuest(int32_t index) {
  // Set before the lambda is built, because StartedTaskToReplace reads it to find the task to
  // remember.
  slotToReplace = index;
  const auto onEnded = [this, index,
                        task = Ref<DataQuestWithDifficulties>(StartedTaskToReplace())](bool watched) {
    slotToReplace = index;  // another advert may have been asked for since
    OnAdvertEnded(task, watched);
  };
  // Without an advert to show, the price calls back at once.
  rewarded->Pay(Payer(), {this, onEnded}, 1);
}

DataQuestWithDifficulties* TaskDispatcher::StartedTaskToReplace() {
  const std::vector<Ref<DataQuestWithDifficulties>>& tasks = Data()->Quests;
  // The index comes from a message and starts at -1. With three tasks 0 to 2 pass, while -1 and 3
  // give null.
  if (slotToReplace < 0 || slotToReplace >= std::ssize(tasks)) return nullptr;
  DataQuestWithDifficulties* task = tasks[slotToReplace];
  return task->State() == QuestState::Started ? task : nullptr;
}

// Replaces only if the slot still holds the same started task. If slot 1 held task A at the
// request and holds B now, nothing happens; the same goes for a slot that had no started task to
// begin with.
void TaskDispatcher::OnAdvertEnded(DataQuestWithDifficulties* task, bool watched) {
  if (!watched) return ExtensionsBase::Reaction(StaticType::UI, Message::Warning);
  // Meanwhile the task may have been completed, and its reward waits; or a new day has begun.
  if (task && task == StartedTaskToReplace()) Data()->ReplaceQuest(slotToReplace, Payer());
}

void TaskDispatcher::Describe(engine::Type& type) {
  type.Field("debugEnabled", &TaskDispatcher::debugEnabled);
  type.Field("rewarded", &TaskDispatcher::rewarded);
}
ENGINE_TYPE(TaskDispatcher)

}  // namespace Morvik
