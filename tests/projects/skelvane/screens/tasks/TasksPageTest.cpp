/*
 * Completes daily tasks through the task dispatcher and checks what the tasks page and the task
 * banner make of it. The two helpers address a task by its slot in the player's list, and the page
 * tests use the same number to find its row. Completing a task and collecting its reward are
 * separate steps: the multiplier follows the second, the banner the first. The banner is tested
 * both in the hub, with a single client, and inside a match.
 */
#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include <string>

#include "core/helpers/ExtensionMethods.h"
#include "core/messages/Message.h"
#include "core/services/BehaviourBase.h"
#include "core/services/ExtensionsBase.h"
#include "core/services/StaticType.h"
#include "data/references/ReferenceType.h"
#include "economy/quests/DataQuestWithDifficulties.h"
#include "economy/quests/ITaskDispatcher.h"
#include "economy/quests/QuestState.h"
#include "economy/tutorials/DataTutorial.h"
#include "engine/content/Resources.h"
#include "engine/maths/Vector2.h"
#include "engine/objects/Text.h"
#include "engine/ui/canvas/Image.h"
#include "engine/ui/canvas/TextGraphic.h"
#include "engine/ui/layout/Rectangle.h"
#include "projects/skelvane/data/tasks/DataQuestsSkelvane.h"
#include "projects/skelvane/screens/tasks/ItemQuestSkelvane.h"
#include "tests/projects/skelvane/HuntMatch.h"
#include "tests/projects/skelvane/screens/ScreensClient.h"
#include "tests/support/ServiceRecorders.h"
#include "ui/pages/Page.h"
#include "ui/texts/DeviceLanguage.h"
#include "ui/texts/ILocalization.h"

namespace Morvik {

namespace {

using testing::Contains;
using testing::HasSubstr;

// Asks for the list on each call, so it answers with the task that is in the slot now, even after
// a swap or a new day. A slot beyond the list throws, as at() checks its range.
DataQuestWithDifficulties* TaskInSlot(size_t slot) {
  return ExtensionsBase::GetDatas<DataQuestsSkelvane>(ReferenceType::Quests)->Quests.at(slot);
}

// Adds the task's whole amount in one step, which completes it from any earlier progress. Nothing
// is drawn here: a caller that needs the row or the banner has to let frames pass.
void CompleteTaskInSlot(size_t slot) {
  BehaviourBase::TaskDispatcher()->Increment(TaskInSlot(slot)->ReferenceId(), TaskInSlot(slot)->Amount());
}

TEST(HuntTasksPage, CollectedTasksRaiseTheMultiplier) {
  ScreensClient client;
  auto* analytics = ServiceRecorder::Add<AnalyticsRecorder>();
  client.Tap("ToTasks");
  client.Tap("Tasks(Clone)/Window/Close");
  client.Tap("ToTasks");
  // The page has been opened twice with nothing done in between, and one report is expected for
  // both visits.
  EXPECT_THAT(analytics->Take(), testing::ElementsAre("quests_completed amount=0"));

  // Completes a task and clicks its reward away. The frame between the two lets the row show its
  // Collect button. Even slots are clicked on the button itself and odd ones on the area around
  // it, so both have to work.
  const auto collect = [&](size_t slot) {
    CompleteTaskInSlot(slot);
    client.driver.Frame();
    const std::string button = client.Child("Tasks(Clone)/Window/Body/List", slot) + "/Collect";
    client.driver.Click(slot % 2 == 0 ? button : button + "/Around");
  };
  for (size_t slot = 0; slot < 6; slot++) collect(slot);
  client.Run(0.22);
  EXPECT_EQ(client.Amount("resources.resultModificator"), 1.5);
  // The last of the three numbers is the multiplier just checked, so the caption and the resource
  // have to agree.
  EXPECT_EQ(client.Text("Body/Caption"),
            engine::Text::Format(ExtensionMethods::Translate("tasks.caption"), 7, 2, 1.5));
  // The seventh task is completed but not collected. The bar must stay at 0.75, which is six of
  // the eight slots used here; counting completed tasks would give 7 / 8 = 0.875.
  CompleteTaskInSlot(6);
  client.Run(1.1);
  EXPECT_EQ(client.driver.Fill("Body/Progress/Fill"), 0.75);
  client.Picture("hunt-tasks");

  // Collects the last two and leaves without letting time run, so any reward still on its way
  // across the screen is cut off. It has to be counted all the same, on the device and on the
  // server.
  collect(6);
  collect(7);
  client.Open(Page::Base);
  EXPECT_EQ(client.Amount("resources.resultModificator"), 3) << "Although the page was left at once";
  EXPECT_EQ(client.OwnedOnServer(), client.OwnedHere());

  client.Tap("ToTasks");
  // 90,000 seconds are 25 hours, enough to cross into the next day at whatever hour the test
  // began. The multiplier then falls back to 1 and the first row offers its reward again.
  client.PassTime(90'000);
  client.Run(1.5);
  EXPECT_EQ(client.Amount("resources.resultModificator"), 1);
  EXPECT_TRUE(client.driver.IsActive(client.Child("Tasks(Clone)/Window/Body/List", 0) + "/Reward"));
}

TEST(HuntTasksPage, AnAdvertSwapsATaskAndPlayersGetNoNewDay) {
  // Runs as a release build, in which the button for a new day must not be shown.
  ScreensClient client({.client = {.release = true}});
  client.Tap("ToTasks");
  EXPECT_FALSE(client.driver.IsActive("Window/NewDay"));
  // The path of the row is worked out once and goes on meaning the second place in the list, where
  // the new task has to appear.
  const std::string row = client.Child("Tasks(Clone)/Window/Body/List", 1),
                    before = client.Text(row + "/Name");
  client.Tap(row + "/Swap");
  client.ads->Finish(true);
  client.Run(0.5);
  EXPECT_NE(client.Text(row + "/Name"), before);
  // A task that came by a swap can't be swapped again.
  EXPECT_FALSE(client.driver.IsActive(row + "/Swap"));
}

TEST(HuntTaskBanner, AnnouncesEachTaskOnceAndLeadsToThePage) {
  ScreensClient client;
  // Frames of a tenth of a second keep the long waits below short: four seconds are some 40
  // frames.
  client.driver.frameTime = 0.1;
  // Both tasks are completed before the first banner is shown, so the second has to wait its turn
  // instead of replacing the first. One second in, the first is up; four seconds later it is the
  // second.
  CompleteTaskInSlot(0);
  CompleteTaskInSlot(1);
  for (const int32_t slot : {0, 1}) {
    client.driver.Wait(slot == 0 ? 1 : 4);
    // The picture tells whose banner it is, by the icon of the task in that slot.
    EXPECT_EQ(client.driver.Get<engine::Image>("InHub/Task/Picture")->Sprite(),
              engine::Resources::Load<engine::Sprite>(TaskInSlot(slot)->Reference()->Icon()));
  }
  client.Picture("hunt-task-done");
  auto* heading = client.driver.Get<engine::TextGraphic>("InHub/Heading");
  for (const DeviceLanguage language : {DeviceLanguage::Russian, DeviceLanguage::English}) {
    // The language is set before the message goes out, so that the texts are translated into the
    // new one. The frame after it lets the heading take its new text before its height is
    // measured.
    BehaviourBase::Localizator()->SetSystemLanguage(language);
    ExtensionsBase::Reaction(StaticType::UI, Message::TranslateAll);
    client.driver.Frame();
    // The height that the text wants must fit into the height it has, or a long translation would
    // run out of its box.
    EXPECT_LE(heading->PreferredHeight(), As<engine::Rectangle>(heading->transform)->Height())
        << heading->Text();
  }
  client.Tap("InHub/Open");
  EXPECT_EQ(client.CurrentPage(), Page::Quests);

  // By now the banner has gone, and where it rests is noted. Both tasks are still uncollected, and
  // returning to Base must not announce them again, so the position has to stay the same.
  client.driver.Wait(4);
  const engine::Vector2 away = client.driver.Position("InHub");
  client.Open(Page::Base);
  client.driver.Wait(1);
  EXPECT_EQ(client.driver.Position("InHub"), away);
  // Following the banner shows the task but doesn't collect it.
  EXPECT_EQ(TaskInSlot(0)->State(), QuestState::Completed);
}

TEST(HuntTaskBanner, ShowsATaskOfTheMatchForAWhile) {
  HuntMatch match;
  ExtensionsBase::GetData<DataTutorial>(ReferenceType::Tutorials, "tutorials.main")->SetCompleted();
  engine::Driver& driver = match.Client(0).driver;
  // A match stays on the page of its last mini-game.
  ExtensionsBase::Reaction(StaticType::UI, Message::RequestPage, {Page::MGCloud});
  // Lets the match screens settle first, so that the position noted next is the one where the
  // banner rests out of view.
  match.Run(3);
  const engine::Vector2 away = driver.Position("TaskDone(Clone)/InMatch");
  CompleteTaskInSlot(0);
  // The banner is looked at 1.5 seconds after the task is done, and again four seconds later. By
  // then it has to be back exactly where it started.
  match.Run(1.5);
  EXPECT_EQ(driver.Text("InMatch/Name"), ItemQuestSkelvane::NameOf(TaskInSlot(0)));
  EXPECT_NE(driver.Position("TaskDone(Clone)/InMatch"), away);
  match.Client(0).Picture("hunt-task-in-match");
  match.Run(4);
  EXPECT_EQ(driver.Position("TaskDone(Clone)/InMatch"), away);
}

}  // namespace

}  // namespace Morvik
