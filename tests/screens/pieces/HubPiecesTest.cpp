/*
 * Plays the pieces of the hub pages together on real pages: level rewards, feature notices, quest
 * badges, bonuses, requests, values in the world and leaderboards. HubPieces starts a client in
 * portrait, goes to the main page and clears the recorder, so a test counts only its own messages.
 * Game values are changed through shared data objects such as gold, experience and wins, and the
 * pieces are expected to follow. LevelUps and Ladders add helpers that step frame by frame and
 * note what happens, because there the order and the timing are what is tested.
 */
#include "core/helpers/ExtensionMethods.h"
#include "data/features/DataFeature.h"
#include "data/stats/Setting.h"
#include "data/values/DataLong.h"
#include "economy/bonuses/DataTimeBonus.h"
#include "economy/resources/DataResource.h"
#include "engine/device/Screen.h"
#include "engine/graphics/TextLayout.h"
#include "engine/graphics/renderers/ParticleSystem.h"
#include "engine/objects/Dictionary.h"
#include "engine/ui/canvas/Image.h"
#include "engine/ui/canvas/TextGraphic.h"
#include "engine/ui/widgets/ScrollView.h"
#include "online/leaderboards/DataTop.h"
#include "online/leaderboards/views/ItemTop.h"
#include "screens/panels/WindowTabs.h"
#include "screens/pieces/ItemCharacterView.h"
#include "screens/pieces/ItemParameterView.h"
#include "tests/support/Blanks.h"
#include "tests/ui/UiTest.h"
#include "ui/pages/Page.h"

namespace Morvik {
namespace {

using testing::DoubleNear;
using testing::ElementsAre;

// One of each piece, on the pages of tests/content/pieces/.
class HubPieces : public testing::Test {
 protected:
  HubPieces() {
    client.Of<engine::Screen>().width = 405;  // small pictures are drawn sooner
    client.Of<engine::Screen>().height = 720;
    driver.Wait(1);  // the profile loads
    Go(Page::Base);
    Go(Page::Main);
    // Pairs the gold with its icon on the main page before a test claims rewards in gold.
    Send(Message::RegisterResourceElements, {Gold(), driver.Get<engine::Image>("Gold/Icon")});
    messages.Clear();
  }

  static void Send(Message message, const Params& parameters = {}) {
    ExtensionsBase::Reaction(StaticType::UI, message, parameters);
  }
  // With 0 seconds the page is only requested, for tests that look at the very first state or must
  // not lose time.
  void Go(Page page, double seconds = 0.4) {
    Send(Message::RequestPage, {page});
    driver.Wait(seconds);
  }
  static DataResource* Resource(const char* id) {
    return ExtensionsBase::GetData<DataResource>(ReferenceType::Resources, id);
  }
  static DataResource* Gold() { return Resource("resources.gold"); }
  static DataResource* Experience() { return Resource("resources.experience"); }
  static DataLong* Wins() { return ExtensionsBase::GetData<DataLong>(ReferenceType::Longs, "longs.wins"); }

  TestClient client{{.content = "pieces"}};
  // Refers into client, so it has to be declared after it.
  engine::Driver& driver = client.driver;
  MessageRecorder messages{StaticType::UI};
};

class LevelUps : public HubPieces {
 protected:
  // In seconds from the claim on.
  struct Course {
    std::vector<double> bursts, firstCoins, payments;
  };
  // Notes events by comparing the state before and after each frame. The times are those at the
  // end of the frame, so the first possible one is a single frame and not 0.
  Course Watch(double seconds) {
    Course course;
    auto* burst = driver.Get<engine::ParticleSystem>("Burst");
    // A burst that is still playing would hide the start of the next, since only the change from
    // still to playing is noted.
    burst->Stop();
    Link<engine::Image> first;
    for (double now = driver.frameTime; now < seconds; now += driver.frameTime) {
      const double gold = Gold()->Value();
      const bool wasBursting = burst->IsPlaying();
      driver.Frame();
      if (burst->IsPlaying() && !wasBursting) course.bursts.push_back(now);
      if (Gold()->Value() != gold) course.payments.push_back(now);
      for (engine::Image* coin : burst->transform->Parent()->object->GetAllBelow<engine::Image>()) {
        // Only coin number 0 of a flight is noted, once, when it first appears. Each flight uses
        // the same name again, so the object itself is compared. This relies on the earlier coin 0
        // being gone by then: with two in view each would replace the other and be noted in every
        // frame.
        if (coin->object->name != "resources.gold 0" || coin == first.Get()) continue;
        first = coin;
        course.firstCoins.push_back(now);
      }
    }
    return course;
  }
  // Gains the experience, and claims the rewards on the page that this opens.
  void Claim(double experience) {
    Experience()->Increment(experience);
    driver.Wait(0.5);
    // A failed assertion leaves this helper only, not the test that called it.
    ASSERT_EQ(BehaviourBase::UI()->CurrentPage(), Page::LevelUp);
    messages.Clear();
    driver.Click("Claim");
    // Stops at the frame in which the reward is sent, so that the times in Watch count from the
    // claim and not from the click. After 20 frames it gives up.
    for (int32_t frame = 0; frame < 20 && !messages.Count(Message::LevelUpReward); frame++) driver.Frame();
  }
  static auto At(double seconds) { return DoubleNear(seconds, 0.07); }
};

TEST_F(LevelUps, OneRewardBurstsAndIsPaidOnce) {
  Claim(100);
  Send(Message::LevelUpReward);  // as by a second press
  const Course course = Watch(6);
  // The coins start a second after the burst and the gold changes when they have flown. A second
  // claim that counted would show as another entry in one of the three lists.
  EXPECT_THAT(course.bursts, ElementsAre(At(1.1)));
  EXPECT_THAT(course.firstCoins, ElementsAre(At(2.1)));
  EXPECT_THAT(course.payments, ElementsAre(DoubleNear(4.3, 0.4)));
  EXPECT_EQ(Gold()->Value(), 150);
}

TEST_F(LevelUps, TwoAtOnceAreStaggered) {
  Claim(300);
  const Course course = Watch(10);
  // The bursts are 2 seconds apart, and the coins wait for the last of them: 3.1 and one more
  // second make 4.1, the next flight follows at 6.1. The gold comes in two payments, one for each
  // rank.
  EXPECT_THAT(course.bursts, ElementsAre(At(1.1), At(3.1)));
  EXPECT_THAT(course.firstCoins, ElementsAre(At(4.1), At(6.1)));
  EXPECT_EQ(course.payments.size(), 2u);
  EXPECT_EQ(Gold()->Value(), 220);
}

TEST_F(LevelUps, NothingStartsOnAnotherPageAndAnUnclaimedRankIsKept) {
  Experience()->Increment(100);
  driver.Wait(0.5);
  client.Picture("pieces-level");
  // The first 100 was never claimed, so together with this 200 two ranks are open, as after 300 at
  // once.
  Claim(200);
  // Leaves before the first burst is due. Nothing may start in the 5 seconds on the other page.
  Go(Page::Shop, 0);
  const Course away = Watch(5);
  EXPECT_TRUE(away.bursts.empty() && away.firstCoins.empty() && away.payments.empty());
  // The course begins anew on the return, and 1.35 seconds catch the first burst for the picture.
  // With the waits below it has more than 11 seconds, enough for both ranks, and ends at the same
  // 220 as two claimed at once.
  Go(Page::Main, 1.35);
  client.Picture("pieces-burst");
  driver.Wait(4);
  client.Picture("pieces-coins");
  driver.Wait(6);
  EXPECT_EQ(Gold()->Value(), 220);
}

TEST_F(HubPieces, AFeatureAnnouncesItselfOnce) {
  const auto announcements = [&] {
    return std::ranges::count_if(messages.Entries(), [](const MessageRecorder::Entry& entry) {
      return entry.message == Message::RequestPage &&
             entry.parameters.Get<Page>() == Page::CongratulationFeature;
    });
  };
  Wins()->Set(2);
  EXPECT_FALSE(driver.IsActive("ToShop"));
  // The third win opens the feature. The button and the banner follow on the current page, while
  // the large announcement waits until a page is entered.
  Wins()->Set(3);
  driver.Wait(1);
  EXPECT_TRUE(driver.IsActive("ToShop"));
  EXPECT_EQ(messages.Count(Message::GameNotificationAdded), 1);
  EXPECT_EQ(driver.Text("Banner/Message"), "The shop is open");
  EXPECT_EQ(announcements(), 0) << "it waits in the queue";
  client.Picture("pieces-feature");

  Go(Page::Main);
  // Go has just requested the main page itself, so the last request being another one shows that
  // the announcement came after it.
  const Params request = messages.Last(Message::RequestPage);
  ASSERT_EQ(request.size(), 4u);
  EXPECT_EQ(request.Get<DataFeature>()->ReferenceId(), "features.shop");
  EXPECT_EQ(request.Get<std::string>(0), "UI/Icons/Shop");
  EXPECT_EQ(request.Get<std::string>(1), "pieces_shop");
  // More wins and more page changes must neither announce the feature again nor add a
  // notification.
  for (int64_t wins : {4, 5}) {
    Wins()->Set(wins);
    Go(Page::Shop);
    Go(Page::Main);
  }
  EXPECT_EQ(announcements(), 1);
  EXPECT_EQ(messages.Count(Message::GameNotificationAdded), 1);
}

TEST_F(HubPieces, ABadgeTellsOfAQuestToCollect) {
  EXPECT_FALSE(driver.IsActive("ToQuests/Done"));
  Wins()->Set(2);
  EXPECT_TRUE(driver.IsActive("ToQuests/Done"));
  Go(Page::Achievements);
  client.Picture("pieces-quests");
}

TEST_F(HubPieces, ABonusCountsDownWhileItsPageIsHidden) {
  auto* bonus = ExtensionsBase::GetData<DataTimeBonus>(ReferenceType::TimeBonuses, "timeBonuses.speedboost");
  EXPECT_EQ(driver.Text("Boost/Caption"), "Boost");
  client.clock.SetUtc(1'700'000'000);  // from now on it goes with the frames
  bonus->Activate();
  // 01:02:05 is 3725 seconds. Ten seconds on another page leave 3715, and 01:01:55 must be there
  // as soon as the page returns, without waiting for the next update.
  EXPECT_EQ(driver.Text("Boost/Caption"), "01:02:05");
  Go(Page::Shop, 10);
  ASSERT_FALSE(driver.IsActive("Boost"));
  Go(Page::Main, 0);
  EXPECT_EQ(driver.Text("Boost/Caption"), "01:01:55");

  // Jumps past the end instead of waiting an hour. The caption then stays at 00:00 until Send
  // tells of the change, and only then shows the name again.
  client.clock.SetUtc(bonus->EndTS() + 1);
  driver.Wait(1.1);
  EXPECT_EQ(driver.Text("Boost/Caption"), "00:00");
  bonus->Send();
  EXPECT_EQ(driver.Text("Boost/Caption"), "Boost");
}

// The name is itself valid markup and must nevertheless be shown letter by letter.
class InvitingPlayer : public BlankPlayer {
 public:
  std::string Name() override { return "<b>Bo</b>"; }
};

TEST_F(HubPieces, ARequestIsAnsweredOnce) {
  driver.Get<ItemCharacterView>("Stat")->UpdateItem(
      New<Setting>(SettingName::Speed, New<Clamper>(50.0f, 100.0f)));
  // Fills the page with two rows and two units for the picture; the request below does not depend
  // on them.
  for (int32_t place = 0; place < 2; place++) {
    ExtensionMethods::Create(UIItemType::ItemSetting, driver.Find("Main(Clone)/Rows")->transform,
                             {place, place ? SettingName::Damage : SettingName::Speed, New<Clamper>(10.0f)});
    ExtensionMethods::Create(UIItemType::ItemUnit, driver.Find("Units")->transform,
                             {place, place ? "Fox" : "Cow", place ? "Fox" : "Cow"});
  }
  driver.Get<WindowTabs>("VestTab")->Open();
  Send(Message::ShowSimplePanel, {"5/5"});
  driver.Frame();
  client.Picture("pieces-main");

  const Ref<IPlayer> other = New<InvitingPlayer>();
  Send(Message::ItemClick, {other});
  driver.Wait(0.4);
  EXPECT_THAT(engine::TextLayout::WithoutMarkup(driver.Text("Question")), testing::HasSubstr("<b>Bo</b>"));
  client.Picture("pieces-request");
  driver.Click("Accept");
  // 0.06 seconds later the request is still busy with the first press. The second click falls into
  // that time and must not send another answer.
  driver.Wait(0.06);
  driver.Click("Accept");
  driver.Wait(0.5);
  EXPECT_EQ(messages.Count(Message::SelectItem), 1);
  EXPECT_FALSE(driver.IsActive("Request"));
}

TEST_F(HubPieces, AValueFollowsItsPointInTheWorld) {
  // The camera does not rotate, so the place of the point on the screen is known and changes only
  // when the point moves.
  client.Make(
      R"({"Camera": {}, "CameraInBase": {"enablePages": ["Main"], "rotationSpeed": 0, "zoom": [60, 60, 60]}})");
  engine::Transform* point = client.Make(R"({"Transform": {"position": [0, 0, 10]}})")->transform;
  driver.Frame();
  auto* view = ExtensionMethods::Create<ItemParameterView>(
      UIItemType::ItemParameterView, driver.Find("Main(Clone)")->transform,
      {"UI/Icons/Gem", "iSpeed", "iHP", false, engine::Color::Blue(), engine::Color::Blue(), point,
       engine::Vector2(77, 30), true});
  EXPECT_EQ(view->name->Text() + " " + view->value->Text(), "Speed iHP");
  EXPECT_NE(view->value->color, engine::Color::Blue());
  EXPECT_LT(view->rectTransform->AnchoredPosition().DistanceTo({540, 990}), 1);
  int32_t ends = 0;
  view->Animate(UIAnimationEvent::Open, {view, [&] { ends++; }});
  // The view stood at x 540. A step to the right must carry it beyond 600, so it follows the point
  // and is not just placed once.
  point->SetPosition({1, 0, 10});
  driver.Wait(1);
  EXPECT_GT(view->rectTransform->AnchoredPosition().x, 600);
  client.Picture("pieces-value");
  // The animation is played again and the point is destroyed under the living view. Neither may
  // call the callback a second time.
  view->view->PlayAnimation(UIAnimationEvent::Open);
  engine::Scenes::Destroy(point->object);
  driver.Wait(1);
  EXPECT_EQ(ends, 1);
}

class Ladders : public HubPieces {
 protected:
  // The scores fall from 3 a row down to 3.
  void Fill(int64_t count, int64_t ownPlace) {
    // Places count from 0 here and from 1 on the screen. With 100 rows the first scores 300 and
    // the last 3. An ownPlace of -1 marks nobody as the player.
    auto* rows = New<engine::List>();
    for (int64_t place = 0; place < count; place++) {
      rows->values.emplace_back(
          New<Dictionary>(Dictionary{{"id", std::to_string(place)},
                                     {"nick", "Player " + std::to_string(place)},
                                     {"score", 3.0 * static_cast<double>(count - place)},
                                     {"isMe", place == ownPlace},
                                     {"refId", "members.usual"},
                                     {"type", static_cast<int64_t>(ReferenceType::Members)},
                                     {"place", place}}));
    }
    top->Members()->Load(New<Dictionary>(Dictionary{{"items", rows}}));
    top->Send();
  }
  std::vector<ItemTop*> RowsOf(std::string_view list) { return driver.Find(list)->GetAllBelow<ItemTop>(); }
  // Passes through the main page first, so that the ladder is opened anew even if it is already
  // shown.
  void Climb(int64_t places) {
    Go(Page::Main, 0);
    Send(Message::RequestPage, {Page::NewTop, top, places});
  }
  // What the player's row reads while it is lifted, frame by frame.
  std::vector<int32_t> WatchClimb() {
    std::vector<int32_t> numbers;
    // The first four frames always run, to let the climb begin. After that an empty Lift means
    // that it is over or never started, and an empty result means that no row was lifted.
    for (int32_t frame = 0; frame < 1000 && (frame < 4 || !RowsOf("Lift").empty()); frame++) {
      driver.Frame();
      for (ItemTop* row : RowsOf("Lift")) numbers.push_back(std::stoi(row->place->Text()));
      if (numbers.size() == 30) client.Picture("pieces-climb");
    }
    return numbers;
  }

  DataTop* top = ExtensionsBase::GetData<DataTop>(ReferenceType::Tops, "tops.earnings");
};

TEST_F(Ladders, TheListScrollsToThePlayer) {
  for (Page page : {Page::Tournament, Page::Main, Page::Tournament}) Go(page);
  EXPECT_FALSE(driver.IsActive("Table"));
  driver.Click("Enter");
  // The page has been opened twice by now, and one click must still send one message.
  EXPECT_EQ(messages.Count(Message::TournamentEnter), 1);
  EXPECT_TRUE(driver.IsActive("Waiting"));
  EXPECT_FALSE(driver.IsActive("Enter"));

  // The list ends so that the 90th row would be at its top, so it moves on by one.
  for (auto [place, position] : {std::pair{1, 1.0f}, {90, 0.011f}, {89, 0.06f}}) {
    // Position 1 is the top of the list and 0 its end. Each round fills the same 100 rows and
    // moves only the player.
    Fill(100, place);
    if (place != 1) Go(Page::Main, 0), Go(Page::Tournament, 0);  // only the first rows come by themselves
    driver.Wait(0.1);  // it scrolls once its window has its final height
    ASSERT_EQ(RowsOf("Table").size(), 100u);
    // The player's own row shows his profile name and not the loaded nick, Player 89 for example.
    EXPECT_EQ(RowsOf("Table")[place]->nick->Text(), "Anna");
    EXPECT_NEAR(driver.Get<engine::ScrollView>("Table")->VerticalPosition(), position, 0.001) << place;
  }
  EXPECT_FALSE(driver.IsActive("Waiting"));
  driver.Wait(0.3);
  client.Picture("pieces-tournament");
}

TEST_F(Ladders, ThePlayersRowClimbsToHisPlace) {
  Fill(100, 3);
  Climb(2);
  EXPECT_EQ(top->LastPlace, 3);
  const std::vector<int32_t> numbers = WatchClimb();
  ASSERT_GT(numbers.size(), 30u);
  EXPECT_EQ(numbers.front(), 33);
  // The same number may stand for several frames, so equal neighbours are allowed. The first
  // reading is left out of the order.
  EXPECT_TRUE(std::is_sorted(numbers.begin() + 1, numbers.end(), std::greater()));
  EXPECT_LE(numbers.back(), 10);
  driver.Frame();
  client.Picture("pieces-climbed");

  // The 2 climbed places add two rows behind the 100 loaded ones. They are numbered like the
  // others, and the player stays at index 3, which reads 4.
  const std::vector<ItemTop*> rows = RowsOf("Ladder");
  ASSERT_EQ(rows.size(), 102u);
  EXPECT_EQ(driver.Text("Climb(Clone)/Window/Title"), "Best earners");
  for (size_t place = 0; place < rows.size(); place++) {
    EXPECT_EQ(rows[place]->place->Text(), std::to_string(place + 1));
    EXPECT_EQ(rows[place]->DataMember->IsMe, place == 3);
  }
  EXPECT_LT(rows[3]->transform->Position().y, driver.Get<engine::Rectangle>("Ladder")->WorldCorners()[1].y);
  EXPECT_THAT(rows[101]->nick->Text(), testing::AnyOf("Bolt", "Nut"));
  // The added rows have to fit below the last loaded score, which is 3, without becoming negative.
  EXPECT_LT(rows[100]->DataMember->Score(), 3);
  EXPECT_GE(rows[101]->DataMember->Score(), 0);
  // The extra rows belong to the window only; the loaded list keeps its 100 members.
  EXPECT_EQ(top->Members()->Items().size(), 100u);
}

TEST_F(Ladders, AClimbAlwaysEnds) {
  // Each case loads 4 rows. Climbing 2 places gives 4 + 2 = 6 rows; climbing 50 gives 34, so no
  // more than 30 are added. Without a climb or without the player nothing is added.
  const std::tuple<int64_t, int64_t, size_t, bool> cases[] = {
      {1, 2, 6, false},   // the list fits into its view
      {3, 0, 4, false},   // nobody is behind him
      {-1, 5, 4, false},  // he isn't there
      {3, 50, 34, true}};
  for (auto [place, climbed, rows, isLifted] : cases) {
    Fill(4, place);
    Climb(climbed);
    EXPECT_EQ(WatchClimb().empty(), !isLifted) << place;
    EXPECT_EQ(RowsOf("Ladder").size(), rows) << place;
  }

  Climb(50);
  driver.Wait(0.3);
  ASSERT_EQ(RowsOf("Lift").size(), 1u);
  // The four rows of the last case are still loaded. Opening the ladder again must drop the lifted
  // row and the 30 added ones, so that the whole board holds 4.
  Climb(0);
  EXPECT_TRUE(WatchClimb().empty()) << "shown anew in the middle of a climb";
  EXPECT_EQ(RowsOf("Board").size(), 4u);
}

}  // namespace
}  // namespace Morvik
