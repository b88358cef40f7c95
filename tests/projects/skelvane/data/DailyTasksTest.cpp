/*
 * Drives the daily tasks of a simulated device and checks how a day's list is drawn, counted,
 * saved, paid out and swapped. The profile owns the list in slot order, while the dispatcher
 * reached through it adds progress, resets the day and answers messages. Most tests arrange the
 * list by hand, then let time pass, restart the device or finish an advert, and compare the list
 * with an earlier copy of it. Restarts rebuild the profile, so tasks, boxes and resources are
 * looked up again through the device after each one.
 */
#include "core/services/ExtensionsBase.h"
#include "economy/boxes/DataLootBoxUniversal.h"
#include "economy/resources/DataResource.h"
#include "engine/objects/Text.h"
#include "projects/skelvane/data/profile/DataSceneSkelvane.h"
#include "projects/skelvane/data/tasks/DataQuestsSkelvane.h"
#include "projects/skelvane/data/tasks/TaskDispatcher.h"
#include "projects/skelvane/screens/tasks/ItemQuestSkelvane.h"
#include "tests/projects/skelvane/HuntClient.h"
#include "tests/support/ExpectedError.h"
#include "tests/support/MessageRecorder.h"
#include "tests/support/ServiceRecorders.h"

namespace Morvik {
namespace {

using testing::ElementsAre;

class DailyTasks : public testing::Test {
 protected:
  DataQuestsSkelvane* Tasks() { return device->Profile()->quests; }
  TaskDispatcher* Service() { return As<TaskDispatcher>(Tasks()->TD()); }
  // "tasks.wound 1 0/9" for each task of the day: its difficulty, its progress and its target.
  std::vector<std::string> Today() {
    std::vector<std::string> lines;
    for (DataQuestWithDifficulties* task : Tasks()->Quests) {
      lines.push_back(engine::Text::Format("{0} {1} {2}/{3}", task->ReferenceId(), task->difficulty,
                                           task->CurrentProgress(), task->TargetDelta()));
    }
    return lines;
  }
  // Hands out one chosen task at a chosen difficulty. The draw of the day may have listed it
  // already, so it is erased first; otherwise activating it would put it in the list twice. It is
  // appended, so it is Quests[0] if the list was cleared before.
  DataQuestWithDifficulties* HandOut(const std::string& id, int64_t difficulty) {
    DataQuestWithDifficulties* task = Tasks()->GetQuest(id);
    std::erase(Tasks()->Quests, task);
    Tasks()->ActivateQuest(task, difficulty, 0, device->Profile(), true);
    return task;
  }

  HuntDevice device;
};

TEST_F(DailyTasks, ADayHasRisingDifficultiesAndAnAdvertTask) {
  // A count of 6 makes seven tasks: six ordinary ones with difficulties 0, 0, 1, 1, 2, 2, and the
  // advert task behind them at index 6.
  Tasks()->Reference()->count = 6;
  std::set<double> targets;
  for (int day = 0; day < 40; day++) {
    Service()->ResetDay();
    std::vector<int64_t> difficulties;
    std::set<std::string> ids;
    for (DataQuestWithDifficulties* task : Tasks()->Quests) {
      difficulties.push_back(task->difficulty);
      ids.insert(task->ReferenceId());
      EXPECT_TRUE(Service()->QuestAvailable(task->ReferenceId()));
    }
    ASSERT_THAT(difficulties, ElementsAre(0, 0, 1, 1, 2, 2, 2));
    EXPECT_EQ(ids.size(), 7u);
    EXPECT_THAT(Tasks()->Reference()->adsQuests, testing::Contains(Tasks()->Quests[6]->ReferenceId()));
    EXPECT_FALSE(Tasks()->Quests[6]->replaceAvailable);
    // This alters the list of the day, so it comes after the checks; the next ResetDay draws a new
    // one.
    targets.insert(HandOut("tasks.wound", 0)->amount);
  }
  // A set is sorted and holds no duplicates, so the forty hand-outs must between them have given
  // 3, 4 and 5 as targets, and no other number.
  EXPECT_THAT(targets, ElementsAre(3, 4, 5));

  Service()->ResetDay();
  const std::vector<std::string> today = Today();
  Dictionary* saved = Tasks()->Serialize();
  // The keys count from zero, so quest_6 is the seventh and last task.
  EXPECT_TRUE(saved->Contains("quest_6") && !saved->Contains("quest_7"));
  // Loading twice shows that a load replaces the list; if it appended, the second one would leave
  // fourteen tasks.
  Tasks()->Load(saved);
  Tasks()->Load(saved);
  EXPECT_EQ(Today(), today);
}

TEST_F(DailyTasks, ThoseDoneLeastOftenComeFirstAndOnlyWithTheirAbility) {
  EXPECT_FALSE(Service()->QuestAvailable("tasks.cageLevel4"));
  // Level 4 is one short of what this task asks for. That level 5 is enough shows in the draw
  // below, where the task turns up.
  device->Choose("units.bjorn", 4);
  EXPECT_FALSE(Service()->QuestAvailable("tasks.cageLevel4"));
  device->Choose("units.bjorn", 5);
  Tasks()->Quests.clear();
  // Five tasks get a count of 0 and the rest 2, so a draw has to come from the five. Three of them
  // must still be passed over in spite of their zero, which leaves two.
  for (DataQuestWithDifficulties* task : Tasks()->ItemsOf<DataQuestWithDifficulties>()) task->completed = 2;
  for (const char* id :
       {"tasks.cageLevel4", "tasks.wound", "tasks.killInfected", "tasks.adsAny", "tasks.dieFirst"})
    Tasks()->GetQuest(id)->completed = 0;
  std::set<std::string> drawn;
  // One draw shows one task at most; thirty into a set show both candidates, and would show a
  // wrong one too.
  for (int i = 0; i < 30; i++) drawn.insert(Tasks()->GetInactiveQuest(2)->ReferenceId());
  EXPECT_THAT(drawn, ElementsAre("tasks.cageLevel4", "tasks.wound"));
}

TEST_F(DailyTasks, NobodyIsAskedToRiseWhoHasReachedTheTop) {
  const std::vector<std::string> rises = {"tasks.levelUpAccount", "tasks.upgradeCharacter"};
  // With 0 for these two and 1 for the others, they are the first choice of the draw and must be
  // in the new list.
  for (DataQuestWithDifficulties* task : Tasks()->ItemsOf<DataQuestWithDifficulties>())
    task->completed = std::ranges::count(rises, task->ReferenceId()) > 0 ? 0 : 1;
  Service()->ResetDay();
  for (const std::string& id : rises) EXPECT_TRUE(Tasks()->AlreadyHasQuest(id)) << id;

  device->Resource("resources.experience")->Set(10'000'000.0);
  for (DataUnitSkelvane* unit : device->Profile()->units->ItemsOf<DataUnitSkelvane>())
    device->Choose(unit->ReferenceId(), static_cast<int32_t>(unit->Reference()->MaxLevel()));
  // Back to zero, so that they would again be drawn first. Their absence on the next day then
  // comes from the levels reached and not from their counts.
  for (const std::string& id : rises) Tasks()->GetQuest(id)->completed = 0;
  // 90,000 seconds are 25 hours, more than a whole day, so the hour at which the device started
  // doesn't matter.
  device.Restart(90'000);  // the next day begins with the login
  for (const std::string& id : rises) EXPECT_FALSE(Tasks()->AlreadyHasQuest(id)) << id;
}

TEST_F(DailyTasks, CountFromTheirStartSurviveARestartAndEndWithTheDay) {
  Tasks()->Quests.clear();
  // No task is in the list, so this progress has nothing to go to and the counter must stay at 0.
  Service()->Increment("tasks.wound", 50);
  EXPECT_EQ(device->Resource("resources.tasks.wound")->Value(), 0);
  // The counter is already at 20 when the task starts. Progress is measured from there: with a
  // target of 9 the counter would have to reach 29.
  device->Resource("resources.tasks.wound")->Set(20.0);
  const double target = HandOut("tasks.wound", 1)->amount;
  Service()->Increment("tasks.wound", target - 1);
  const std::vector<std::string> today = Today();
  // The first round reads the state back after an hour's pause, the second after the game has been
  // installed anew. Both must give the same difficulty, progress and target.
  for (const bool fromBackend : {false, true}) {
    fromBackend ? device.Reinstall() : device.Restart(3600);
    EXPECT_EQ(Today(), today);
  }

  DataQuestWithDifficulties* task = Tasks()->Quests[0];
  EXPECT_EQ(task->State(), QuestState::Started);
  Service()->Increment("tasks.wound", 1);
  EXPECT_EQ(task->State(), QuestState::Completed);
  task->Collect(device->Profile());
  EXPECT_EQ(device->Profile()->lootBoxes->GetItem<DataLootBoxUniversal>("lootboxes.1")->Amount(), 1);

  MessageRecorder messages(StaticType::UI);
  // With the hour of the restart above, 3,600 + 80,000 = 83,600 seconds are still short of a day's
  // 86,400; 3,000 more make 86,600 and bring the refresh. Going back by 5,000 leads to the former
  // day again, which counts as a change of day as well.
  for (const double jump : {80'000, 3'000, -5'000}) {  // the last one sets the clock back
    device->PassTime(jump);
    device->Frame(0.3);
    device->Run(1);
    EXPECT_EQ(messages.Count(Message::QuestsRefreshed), jump == 80'000 ? 0 : 1) << jump;
    messages.Clear();
  }
  // The reference's own count is 7, and the advert task makes eight.
  EXPECT_EQ(Tasks()->Quests.size(), 8u);
}

TEST_F(DailyTasks, AFinishedOneIsCollectedOnceWhenTheNextDayBegins) {
  const auto boxes = [&] {
    return device->Profile()->lootBoxes->GetItem<DataLootBoxUniversal>("lootboxes.1")->Amount();
  };
  const auto playIntoTheDay = [&] {
    device->PassTime(90'000);
    device->Run(1.5);
  };
  // Three ways in which the change of day can meet a finished task that nobody has collected. Each
  // must pay for it once.
  const std::pair<const char*, std::function<void()>> beginnings[] = {
      {"while the game is closed", [&] { device.Restart(90'000); }},
      {"in the hub", playIntoTheDay},
      {"in a match that is killed", [&] {
         // Saving is switched off as during a match, and the kill follows after the day has
         // changed, so the payment must not depend on a save made in between.
         device->Profile()->SetAllowSave(false);
         playIntoTheDay();
         device.Kill();
       }}};
  for (const auto& [when, begin] : beginnings) {
    SCOPED_TRACE(when);
    const double before = boxes();
    Tasks()->Quests.clear();
    // One task stops a single step short of its target and the other reaches it. One box more
    // therefore means that the finished one was paid and the unfinished one wasn't.
    Service()->Increment("tasks.getWounded", HandOut("tasks.getWounded", 1)->amount - 1);
    Service()->Increment("tasks.wound", HandOut("tasks.wound", 1)->amount);
    begin();
    EXPECT_EQ(boxes(), before + 1);
    device.Restart();
    EXPECT_EQ(boxes(), before + 1) << "The backend has granted another number";
  }
}

TEST_F(DailyTasks, ACloneHasEachTaskOnce) {
  engine::ExpectedError added("Add reference", engine::ExpectedError::anyNumber);
  auto* clone = As<ReferenceQuestsSkelvane>(Tasks()->Reference()->Clone());
  EXPECT_EQ(clone->count, 7);
  // Equal sizes show that cloning has not added the items a second time to those that the new
  // collection holds already.
  EXPECT_EQ(clone->Items().size(), Tasks()->Items().size());
}

TEST_F(DailyTasks, AnAdvertReplacesATaskOnce) {
  auto* ads = ServiceRecorder::Add<AdsRecorder>();
  MessageRecorder messages(StaticType::UI);
  std::vector<std::string> today = Today();
  DataQuestWithDifficulties* replaced = Tasks()->Quests[3];
  // Sends what a tap on the skip button would: the task and its slot. It reads the captured
  // variable at each call.
  const auto skip = [&] { ExtensionsBase::Reaction(StaticType::UI, Message::QuestSkip, {replaced, 3}); };
  // Two ways to fail, each with one warning: an advert that is broken off, and none to show.
  // Neither may touch the list.
  skip();
  ads->Finish(false);
  ads->isAvailable = false;
  skip();
  EXPECT_EQ(messages.Count(Message::Warning), 2);
  EXPECT_EQ(Today(), today);

  ads->isAvailable = true;
  skip();
  ads->isAvailable = false;  // there is no second one while it runs
  // A request for slot 4 while the advert for slot 3 runs must not take over that advert's reward;
  // the last comparison shows slot 4 unchanged.
  ExtensionsBase::Reaction(StaticType::UI, Message::QuestSkip, {Tasks()->Quests[4], 4});
  ads->Finish(true);
  DataQuestWithDifficulties* next = Tasks()->Quests[3];
  EXPECT_NE(next, replaced);
  // The newcomer takes over slot and difficulty, and can't be replaced in its turn.
  EXPECT_EQ(std::tuple(next->slot, next->difficulty, next->replaceAvailable), std::tuple(3, 1, false));
  // The replaced task counts as done once, which puts it behind tasks with a count of 0 in later
  // draws. No state message goes out, though its state has changed.
  EXPECT_EQ(std::pair(replaced->State(), replaced->completed), std::pair(QuestState::Collected, int64_t{1}));
  EXPECT_EQ(messages.Count(Message::QuestStateChanged), 0);
  // Slot 3 is the one place that may differ, so its new line is copied over before the lists are
  // compared.
  today[3] = Today()[3];
  EXPECT_EQ(Today(), today);
}

TEST_F(DailyTasks, AnAdvertThatEndsLateTakesNoRewardAndNoTaskOfTheNextDay) {
  auto* ads = ServiceRecorder::Add<AdsRecorder>();
  DataQuestWithDifficulties* task = Tasks()->Quests[0];
  const auto skip = [&] { ExtensionsBase::Reaction(StaticType::UI, Message::QuestSkip, {task, 0}); };
  skip();
  // The task is finished while its advert is still running. Replacing it now would cost the player
  // the reward, so it must stay, completed, in its slot.
  Service()->Increment(task->ReferenceId(), task->amount);
  ads->Finish(true);
  EXPECT_EQ(Tasks()->Quests[0], task);
  EXPECT_EQ(task->State(), QuestState::Completed);

  task = HandOut("tasks.wound", 0);
  task->completed = 1;  // so that the next day begins without it
  skip();
  // The day changes while the advert runs. Its end refers to a task of the old day and must leave
  // slot 0 of the new list alone.
  Service()->ResetDay();
  const std::vector<std::string> today = Today();
  ads->Finish(true);
  EXPECT_EQ(Today(), today);
}

TEST_F(DailyTasks, ThoseOfOneMatchBeginAnewWithEachBattle) {
  DataQuestWithDifficulties* points = HandOut("tasks.pointsSession", 0);
  DataQuestWithDifficulties* wounds = HandOut("tasks.wound", 0);
  Service()->Increment("tasks.pointsSession", 100);
  Service()->Increment("tasks.wound", 1);
  DataScenesSkelvane* maps = device->Profile()->scenes;
  // The hangar is a level too, but no battle: the 100 points stay. The battle after it clears
  // them, while the wound, which isn't tied to one match, keeps its 1.
  Service()->Reaction(Message::LevelLoaded, {maps->GetRandom(MapType::Hangar)});
  EXPECT_EQ(points->CurrentProgress(), 100);
  Service()->Reaction(Message::LevelLoaded, {maps->GetRandom(MapType::Battle)});
  EXPECT_EQ(points->CurrentProgress(), 0);
  EXPECT_EQ(wounds->CurrentProgress(), 1);
  // The start of the battle also stores the current time in this resource.
  EXPECT_EQ(device->Resource("resources.tasks.2doors5secondsTimer")->Value(), device->clock.Now());
}

TEST_F(DailyTasks, ThoseOfOneMatchSayHowMuchItTakes) {
  // The name has the target of the chosen difficulty filled in, 1000 points here.
  EXPECT_EQ(ItemQuestSkelvane::NameOf(HandOut("tasks.pointsSession", 1)),
            "Score 1000 points in a single match");
  EXPECT_EQ(ItemQuestSkelvane::NameOf(HandOut("tasks.killSession", 1)),
            "As the hunter, end a match with 2 survivors caught");
}

}  // namespace
}  // namespace Morvik
