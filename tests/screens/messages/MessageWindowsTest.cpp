/*
 * Plays the game's message windows in a small client and checks what they show, when they close
 * and what they answer. A test places one or more windows, sends them a UI message with its
 * parameters, clicks by path and then reads texts, activity and the current page. The fixture is
 * CommonWindowsTest under another name, and the tests share its driver, client, ui, message
 * recorder and the list heard. Many checks catch a window while it is pressed, closing or counting
 * down, so the lengths and the order of the waits belong to what is tested.
 */
#include "economy/offers/ItemShopState.h"
#include "economy/resources/Cost.h"
#include "engine/content/Resources.h"
#include "engine/scene/SceneObject.h"
#include "engine/ui/canvas/Image.h"
#include "online/connector/NetEvent.h"
#include "screens/messages/IGameInformer.h"
#include "screens/messages/ItemOperationType.h"
#include "tests/screens/CommonWindowsTest.h"
#include "ui/windows/PanelType.h"
#include "units/entities/IResearchEntity.h"

namespace Morvik {
namespace {

using testing::ElementsAre;
using MessageWindows = CommonWindowsTest;

TEST_F(MessageWindows, AnAlertShowsTwoButtonsAndOutlivesThePage) {
  Place("Alert");
  EXPECT_FALSE(driver.IsActive("Alert"));
  Send(Message::Alert, {Box("Leave the squad?", {"Yes", "No", "Perhaps"}, 5)});
  EXPECT_EQ(driver.Text("Alert/Window/Answers/Second"), "No");
  client.Picture("window-alert");
  Send(Message::RequestPage, {Page::Shop});
  // Escape comes while the alert lies over a newly requested page. Shop still being current at the
  // end shows that the key neither closed the alert nor led back from the page.
  driver.Press(engine::Key::Escape);
  EXPECT_TRUE(driver.IsActive("Alert"));

  driver.Click("Answers/Second");
  EXPECT_THAT(heard, ElementsAre()) << "the press plays first";
  driver.Wait(0.5);
  EXPECT_THAT(heard, ElementsAre("No"));
  EXPECT_FALSE(driver.IsActive("Alert"));
  EXPECT_EQ(ui->CurrentPage(), Page::Shop);
}

TEST_F(MessageWindows, EachAlertHasItsOwnTime) {
  Place("Alert");
  Send(Message::Alert, {Box("First", {}, 5)});
  // 4.4 of the 5 seconds leave at most 0.6, a fill of 0.12, so the bar must read below 0.2. The
  // next 0.6 complete the five seconds.
  driver.Wait(4.4);
  EXPECT_TRUE(driver.IsActive("Alert"));
  EXPECT_LT(driver.Find("TimeLeft")->Get<engine::Image>()->FillAmount(), 0.2f);
  driver.Wait(0.6);
  EXPECT_FALSE(driver.IsActive("Alert"));

  Send(Message::Alert, {Box("Timed", {}, 1)});
  // This box replaces one that had a second to live, and it brings no time of its own. Two seconds
  // later it must still be opaque, so the earlier countdown has to end with its box.
  Send(Message::Alert, {Box("Stays", {"OK"})});
  driver.Wait(2);
  EXPECT_EQ(driver.Alpha("Question"), 1);
  EXPECT_FALSE(driver.IsActive("TimeLeft"));
  EXPECT_FALSE(driver.IsActive("Answers/Second"));
}

TEST_F(MessageWindows, AnAlertThatFollowsAnotherAtOnceIsSeen) {
  Place("Alert");
  MessageBoxParams* first = Box("First", {"OK"});
  // The callback raises the next alert from inside the press that closes the first one. The
  // closing must not take the new box with it.
  first->Buttons()[0]->OnClick().Add(
      ui, [this] { ui->Reaction(Message::Alert, {Box("From the callback", {"OK"})}); });
  Send(Message::Alert, {first});
  Choose("Answers/First");
  EXPECT_TRUE(driver.IsActive("Alert"));

  driver.Click("Answers/First");
  // 0.16 seconds after the click the box is caught on its way out. The new one has to stop that
  // fade and return to full opacity, or it would vanish with the old one.
  driver.Wait(0.16);
  Send(Message::Alert, {Box("While it closes", {"OK"})});
  EXPECT_TRUE(driver.IsActive("Alert"));
  EXPECT_EQ(driver.Alpha("Question"), 1);
}

TEST_F(MessageWindows, AWarningLeadsBackToThePageBelow) {
  Place("Warning");
  Send(Message::RequestPage, {Page::Shop});
  Send(Message::Warning);
  EXPECT_EQ(driver.Text("Warning/Window/Message"), "That can't be done right now.");
  client.Picture("window-warning");
  // The warning is repeated while the first is still up. A single Accept must nevertheless end in
  // the shop, so the second may not take the first for the page below.
  Send(Message::Warning);
  Choose("Accept");
  EXPECT_EQ(ui->CurrentPage(), Page::Shop);

  Send(Message::ShowWarning, {Box("Full", {"Fine"})});
  Choose("Accept");
  // A box that runs out of time closes without its button being pressed, so its label does not
  // reach the list.
  Send(Message::ShowWarning, {Box("Timed", {"Unheard"}, 1)});
  driver.Wait(1);
  EXPECT_FALSE(driver.IsActive("Warning"));
  EXPECT_THAT(heard, ElementsAre("Fine"));
}

TEST_F(MessageWindows, AWarningWithoutAPictureDoesNotKeepTheLastOne) {
  Place("Warning");
  const std::vector<std::string> buttons = {"OK"};
  Send(Message::ShowWarning, {New<MessageBoxParams>("It's yours!", "Fitted.", "UI/Icons/Done", buttons)});
  Choose("Accept");
  // This warning is a bare text and names no picture. It has to set the default sprite anew,
  // because the window was last used with another one.
  Send(Message::ShowWarning, {"Not enough money"});
  EXPECT_EQ(driver.Get<engine::Image>("Warning/Window/Picture")->Sprite(),
            engine::Resources::Load<engine::Sprite>("UI/Icons/Warning"));
}

TEST_F(MessageWindows, StripsAndAnnouncementsStartAnewWithEachText) {
  Place("WarningStrip");
  Place("Announcement");
  for (const char* text : {"No advert is ready", "You will be back in a moment"}) {
    ui->Reaction(Message::ShowWarning, {text, 0});
    ui->Reaction(Message::Annoncement, {text});
    // The second text comes 2.9 seconds after the first and is still up after another 2.9, so each
    // text starts its own time. The last 0.2 bring that to 3.1 and find it gone, which puts the
    // showing time between the two.
    driver.Wait(2.9);
    for (std::string path : {"WarningStrip/Strip", "Announcement/Strip"}) {
      EXPECT_TRUE(driver.IsActive(path));
      EXPECT_EQ(driver.Text(path), text);
    }
  }
  client.Picture("window-strips");
  driver.Wait(0.2);
  EXPECT_FALSE(driver.IsActive("WarningStrip/Strip"));
  EXPECT_FALSE(driver.IsActive("Announcement/Strip"));
}

TEST_F(MessageWindows, TheCallbackOfANoticeDecidesWhetherItCloses) {
  Place("Info");
  // With a callback, Accept calls it and leaves the notice open. The second notice has none and is
  // closed by the same button.
  const engine::Event<> callback(ui, [this] { heard.push_back("OK"); });
  Send(Message::ShowPanel,
       {PanelType::Info, "Backpack", "There is no room for more.", "button_ok", callback});
  client.Picture("window-info");
  Choose("Accept");
  EXPECT_THAT(heard, ElementsAre("OK"));
  EXPECT_TRUE(driver.IsActive("Info"));

  Send(Message::ShowPanel, {PanelType::Info, "Backpack", "Still full.", "button_ok"});
  Choose("Accept");
  EXPECT_FALSE(driver.IsActive("Info"));
}

TEST_F(MessageWindows, NoticesComeByPriority) {
  Place("Informer");
  IGameInformer* informer = BehaviourBase::GameInformer();
  // Priority 0 would come before the notices below if both names shared one queue. It does not
  // reach the banner, and HasNext still finds it at the end.
  informer->Create("other", 0, {"UI/Icons/Star", "Never"});
  // Notice 9 finds nothing before it and is shown at once. The others wait behind it and leave
  // with the smallest number first, which gives 9, 1, 3, 5.
  for (int32_t priority : {9, 5, 1, 3})
    informer->Create("base", priority, {"UI/Icons/Star", "Notice " + std::to_string(priority)});

  std::vector<double> times = {client.clock.NowExact()};
  heard = {driver.Text("Banner")};
  driver.Wait(1);
  client.Picture("window-informer");
  // Here heard records the banner's texts, one entry per change. The limit of 1000 frames ends the
  // loop if a notice fails to come, and the assertion after it then reports what was seen.
  for (int32_t frame = 0; frame < 1000 && heard.size() < 4; frame++) {
    driver.Frame();
    if (driver.Text("Banner") == heard.back()) continue;
    heard.push_back(driver.Text("Banner"));
    times.push_back(client.clock.NowExact());
  }
  ASSERT_THAT(heard, ElementsAre("Notice 9", "Notice 1", "Notice 3", "Notice 5"));
  // times[0] is the moment the test began to look, not a change of the banner, so the interval is
  // taken between the next two entries.
  EXPECT_NEAR(times[2] - times[1], 5.6, 0.25);
  EXPECT_TRUE(informer->HasNext("other"));
  informer->ClearQueue();
  EXPECT_EQ(informer->GetNext("other"), nullptr);
}

TEST_F(MessageWindows, ABannerThatWasHiddenGoesOn) {
  engine::SceneObject* panel = Place("Informer");
  BehaviourBase::GameInformer()->Create("base", 1, {"UI/Icons/Star", "First", 0.24f});
  BehaviourBase::GameInformer()->Create("base", 1, {"UI/Icons/Star", "Second"});
  driver.Wait(0.9);  // it slides out
  // The panel is switched off in the middle of the slide. When it returns, the banner has to go on
  // with the next notice instead of staying with the interrupted one.
  panel->SetActive(false);
  driver.Wait(1);
  panel->SetActive(true);
  EXPECT_TRUE(driver.IsActive("Banner"));
  EXPECT_EQ(driver.Text("Banner"), "Second");
}

TEST_F(MessageWindows, LeavingIsConfirmedOnce) {
  Place("ApplyExit");
  Send(Message::ApplyExitWindow, {"Leave the battle?", Page::Base});
  EXPECT_EQ(driver.Text("Question"), "Leave the battle?");
  client.Picture("window-exit");
  Choose("Answers/Yes");
  // The page sent with the question comes back in the answer, together with True for Yes. Counting
  // the texts would reveal an answer that is sent twice.
  EXPECT_EQ(std::ranges::count(messages.Texts(), "ApplyWindowApply Base, True"), 1);
  EXPECT_FALSE(driver.IsActive("ApplyExit"));
}

TEST_F(MessageWindows, AnOperationIsAnsweredWithWhatWasAskedLast) {
  Place("ApplyOperation");
  for (bool yes : {true, false}) {
    // Question and answer travel under the same message: a leading false marks the question, true
    // the answer. The second question arrives before the first is answered and replaces it, so
    // both rounds must get Sell back.
    Send(Message::ItemShopOperation, {false, "Buy", "Buy it?", ItemOperationType::Buy});
    Send(Message::ItemShopOperation, {false, "Sell", "Sell the helmet for 40?", ItemOperationType::Sell});
    if (yes) client.Picture("window-operation");
    Choose(yes ? "Answers/Yes" : "Answers/No");
    const Params answer = messages.Last(Message::ItemShopOperation);
    EXPECT_TRUE(answer.Get<bool>(0));
    EXPECT_EQ(answer.Get<bool>(1), yes);
    EXPECT_EQ(answer.Get<ItemOperationType>(), ItemOperationType::Sell);
    EXPECT_FALSE(driver.IsActive("ApplyOperation"));
  }
}

TEST_F(MessageWindows, EscapeAnswersTheOperationBeforeItLeavesThePage) {
  Place("ApplyOperation");
  Place("Converter");
  Send(Message::RequestPage, {Page::Shop});
  Send(Message::ItemShopOperation, {false, "Buy", "Buy it?", ItemOperationType::Buy});
  // The first press answers the operation and must stop there. Only the second one leaves the shop
  // for the base.
  driver.Press(engine::Key::Escape);
  driver.Wait(0.4);
  EXPECT_FALSE(driver.IsActive("ApplyOperation"));
  EXPECT_EQ(ui->CurrentPage(), Page::Shop);
  driver.Press(engine::Key::Escape);
  driver.Wait(0.4);
  EXPECT_EQ(ui->CurrentPage(), Page::Base);
}

// A minimal entity with a fixed state, enough to make the lock window show or stay away. Inside it
// the name Cost means the method, so the type has to be written as Morvik::Cost.
struct ResearchEntry : engine::Object, virtual IResearchEntity {
  explicit ResearchEntry(ItemShopState state) : state(state) {}
  ItemShopState State() override { return state; }
  Morvik::Cost* Cost() override { return cost; }
  ItemShopState state;
  Ref<Morvik::Cost> cost = New<Morvik::Cost>(250);
};

TEST_F(MessageWindows, OnlyALockedEntryShowsTheLock) {
  Place("Lock");
  Send(Message::EntityUpdated, {New<ResearchEntry>(ItemShopState::Available)});
  EXPECT_FALSE(driver.IsActive("Lock"));
  Send(Message::EntityUpdated, {New<ResearchEntry>(ItemShopState::Locked)});
  EXPECT_EQ(driver.Text("Lock/Window/Message"), "Points needed to unlock this: -1");
  client.Picture("window-lock");
  Choose("Lock/Window/Close");
  EXPECT_FALSE(driver.IsActive("Lock"));
}

TEST_F(MessageWindows, TheWaitEndsWithTheBattle) {
  Place("Waiting");
  Send(Message::JoinRoom);
  EXPECT_FALSE(driver.IsActive("Countdown"));
  // Joining shows the window without a countdown. This event brings the seconds, and StartBattle
  // then closes the whole window.
  Send(Message::NetMessageReceive, {NetEvent::PrepareToStartBattle, 5});
  EXPECT_EQ(driver.Text("Countdown/Seconds"), "5");
  client.Picture("window-waiting");
  Send(Message::NetMessageReceive, {NetEvent::StartBattle});
  EXPECT_FALSE(driver.IsActive("Waiting"));
}

}  // namespace
}  // namespace Morvik
