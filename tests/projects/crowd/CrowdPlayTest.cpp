/*
 * Plays the crowd game through a test client, from the first menu to the result page and back to
 * the hub. Most tests share a fixture that holds one CrowdMatch, already waiting in its hub; they
 * send page requests or click, let game time run, then read pages, labels, counters and recorded
 * messages. Tests that need a certain screen, other game files or a restart build their own
 * client. Nothing moves by itself: a change shows only after frames have been run, and some tests
 * look before that on purpose.
 */
#include <algorithm>
#include <filesystem>
#include <map>
#include <optional>
#include <set>
#include <string>

#include "core/helpers/ExtensionMethods.h"
#include "core/messages/IEventsQueue.h"
#include "core/routines/ICoroutines.h"
#include "data/features/DataFeature.h"
#include "data/profile/IProfileCommon.h"
#include "data/stats/Settings.h"
#include "data/values/DataString.h"
#include "economy/quests/DataQuest.h"
#include "economy/resources/DataResource.h"
#include "engine/device/Screen.h"
#include "engine/graphics/Atmosphere.h"
#include "engine/graphics/Camera.h"
#include "engine/graphics/renderers/ParticleSystem.h"
#include "engine/scene/Instantiate.h"
#include "engine/ui/canvas/TextGraphic.h"
#include "engine/ui/layout/Rectangle.h"
#include "engine/ui/widgets/Button.h"
#include "online/leaderboards/DataMember.h"
#include "online/leaderboards/DataTop.h"
#include "online/leaderboards/views/ItemTop.h"
#include "projects/crowd/crowds/CustomizerCrowd.h"
#include "projects/crowd/data/objects/DataEffectCrowd.h"
#include "projects/crowd/screens/events/ItemEventCrowd.h"
#include "services/ads/RequestADSType.h"
#include "tests/projects/crowd/CrowdMatch.h"
#include "tests/support/ExpectNear.h"
#include "tests/support/MessageRecorder.h"
#include "tests/support/TemporaryFolder.h"
#include "ui/texts/DeviceLanguage.h"
#include "ui/texts/ILocalization.h"
#include "world/cameras/IMainCamera.h"
#include "world/events/DataGameEvent.h"
#include "world/rules/GamePhase.h"

namespace Morvik {
namespace {

using engine::Color;
using engine::Vector3;
using testing::ElementsAre;

// The daily present would open over the hub.
std::map<std::string, std::string> WithoutPresent() {
  // CrowdMatch has the same file among its defaults and adds it only if the key is absent, so
  // passing this one is harmless there. Tests that start a bare TestClient get no such defaults
  // and need it.
  return {{"System/Game.json",
           R"({"template": "crowd:System/Game", "children": {"DailyBonus": {"active": false}}})"}};
}

// Equal to the default of CrowdMatch, but it has to be spelled out as soon as a second argument
// follows. It is a list of fields without braces, so a test can append more of them.
constexpr const char* fewPeople = R"("maxNeutralsCount": [12, 12, 12], "maxNeutralsOnScene": [10, 10, 10])";

// The match is a member, so a body starts with the crowd standing in the hub and with a client of
// its own. The static helpers act on the running client.
class CrowdPlay : public testing::Test {
 protected:
  static void Ask(const Params& request) { BehaviourBase::UI()->Reaction(Message::RequestPage, request); }
  static Page CurrentPage() { return BehaviourBase::UI()->CurrentPage(); }
  static double Amount(const char* resource) {
    return ExtensionsBase::GetData<DataResource>(ReferenceType::Resources, resource)->Value();
  }
  static void RunEvent(const char* id) {
    auto* events = ExtensionsBase::GetDatas<DataGameEvents>(ReferenceType::GameEvents);
    // All events are reset first, so that the chosen one is the only one that runs, whatever the
    // calendar of the game would have started.
    for (DataGameEvent* event : events->ItemsOf<DataGameEvent>()) event->Reset(nullptr);
    auto* event = events->GetItem<DataGameEvent>(id);
    event->Start();
    events->SetCurrent(event);
  }
  void WaitForHub() {
    // Accepts any page but the result instead of asking for the menu, because a window such as
    // that of a new level may open over the hub.
    RunUntil(match.client, "the crowd stands in the hub",
             [] { return CurrentPage() != Page::Result && !CrowdMatch::Game()->CurrentObjects().empty(); });
    match.client.Run(0.5);
  }

  CrowdMatch match{fewPeople, WithoutPresent()};
};

TEST(CrowdHub, OffersTheDailyPresentAfterTheSecondMatch) {
  const engine::ExpectedTraces traces(crowdTraces);
  // The size of the screen is set while the client is being prepared, so the first layout is
  // already made for it.
  TestClient client({.project = "crowd", .prepare = [](engine::Client& fresh) {
                       fresh.Of<engine::Screen>().width = 1080;
                       fresh.Of<engine::Screen>().height = 1920;
                     }});
  const auto isOpen = [](Page page) { return BehaviourBase::UI()->CurrentPage() == page; };
  const auto open = [](Page page) {
    BehaviourBase::UI()->Reaction(Message::RequestPage, {page, Page::Base});
  };
  RunUntil(client, "the menu is open", [&] { return isOpen(Page::Base); });
  client.Run(1);
  EXPECT_TRUE(isOpen(Page::Base)) << "a newcomer wants to play first";
  // That of the first match has been announced by then.
  ExtensionsBase::GetData<DataFeature>(ReferenceType::Features, "features.effects")->SetShow();
  CrowdMatch::Counter("longs.battles")->Set(2);
  // Going to another page and back makes the menu open anew. Only then does it look at the number
  // of matches and offer the present.
  open(Page::Settings);
  client.Run(0.5);
  open(Page::Base);
  RunUntil(client, "the present is offered", [&] { return isOpen(Page::DailyBonus); });
  client.Run(1);
  // Corner 0 is the lower left and corner 2 the upper right, so the check says that the window
  // lies within the 1080 units of the width.
  const auto corners = client.driver.Get<engine::Rectangle>("Daily(Clone)/Window")->WorldCorners();
  EXPECT_TRUE(corners[0].x > 0 && corners[2].x < 1080) << corners[0].x << " to " << corners[2].x;
}

// A leaderboard of twelve, in which the player has this place.
void Rank(DataTop* top, int64_t own) {
  // The rows have the form in which the list is loaded. Scores fall from 100 at place 0 to 89 at
  // place 11, so the order by score and by place agree. Places count from zero here.
  auto* rows = New<engine::List>();
  for (int64_t place = 0; place < 12; place++) {
    rows->values.emplace_back(
        New<Dictionary>(Dictionary{{"id", std::to_string(place)},
                                   {"nick", place == own ? "Anna" : "Rival"},
                                   {"score", 100.0 - static_cast<double>(place)},
                                   {"isMe", place == own},
                                   {"refId", "members.usual"},
                                   {"type", static_cast<int64_t>(ReferenceType::Members)},
                                   {"place", place}}));
  }
  top->Members()->Load(New<Dictionary>(Dictionary{{"items", rows}}));
}

TEST(CrowdHub, ShowsWholeRowsOfALeaderboardAndThatOfThePlayerOnALyingScreen) {
  const engine::ExpectedTraces traces(crowdTraces);
  TestClient client({.project = "crowd", .prepare = [](engine::Client& fresh) {
                       fresh.Of<engine::Screen>().width = 1280;
                       fresh.Of<engine::Screen>().height = 720;
                     }});
  RunUntil(client, "the menu is open", [] { return BehaviourBase::UI()->CurrentPage() == Page::Base; });
  auto* top = ExtensionsBase::GetData<DataTop>(ReferenceType::Tops, "tops.kills");
  client.Run(1);
  Rank(top, 0);
  auto* event = ExtensionsBase::GetData<DataGameEvent>(ReferenceType::GameEvents, "events.luckyDay");
  event->Start();
  const auto members = top->Members()->ItemsOf<DataMember>();
  // The player is put last and then third from the end: with twelve members `i + 1 == 12` picks
  // index 11 and `i + 3 == 12` picks index 9. In both places the list has to scroll to him.
  for (const size_t fromTheEnd : {1, 3}) {
    for (size_t i = 0; i < members.size(); i++) members[i]->IsMe = i + fromTheEnd == members.size();
    BehaviourBase::UI()->Reaction(Message::RequestPage, {Page::Event, Page::Base, event});
    client.Run(2);
    const auto list = client.driver.Get<engine::Rectangle>("Event(Clone)/Window/Table/List")->WorldCorners();
    std::map<float, bool> whole;  // by height, whether it is his own
    for (const ItemTop* row : client.scenes.All<ItemTop>()) {
      const auto corners = As<engine::Rectangle>(row->transform)->WorldCorners();
      // A row has to fit between the edges of the list or lie entirely beyond one of them. A row
      // that an edge cuts is neither and fails the test. One unit of tolerance absorbs rounding.
      const bool isWhole = corners[0].y > list[0].y - 1 && corners[2].y < list[2].y + 1;
      const bool isOutside = corners[2].y < list[0].y + 1 || corners[0].y > list[2].y - 1;
      EXPECT_TRUE(isWhole || isOutside) << corners[0].y << " to " << corners[2].y;
      if (isWhole) whole[corners[0].y] = row->DataMember->IsMe;
    }
    ASSERT_GE(whole.size(), 3u);
    EXPECT_TRUE(std::ranges::any_of(whole, [](const auto& row) { return row.second; }));
    // The map is sorted by the height of the lower edge, so its last entry is the topmost whole
    // row. That one must belong to somebody else.
    EXPECT_FALSE(whole.rbegin()->second) << "it would read as the first place";
    // Closes the page, so that the second round opens it anew for the other place.
    BehaviourBase::UI()->Reaction(Message::RequestPage, {Page::Base});
    client.Run(0.5);
  }
}

// A match

struct Notice {
  std::string text;
  Color color;

  // ElementsAre compares the recorded notices with the expected ones through this.
  bool operator==(const Notice& other) const { return text == other.text && color == other.color; }
};

// Follows one short match with a recorder and checks the messages only afterwards, so the order
// and number of ticks and notices are tested and not just the last state.
TEST_F(CrowdPlay, RunsAMatchFromItsFirstSecondToTheNextHub) {
  // Set before the start, as the match takes its length from it. Twelve seconds leave room for the
  // notice at ten.
  CrowdMatch::Counter("longs.time.battle")->Set(12);
  const int64_t sessions = CrowdMatch::Counter("longs.sessions")->Value();
  MessageRecorder messages(StaticType::UI);
  match.client.driver.Click("Start");
  RunUntil(match.client, "the match runs", [&] { return messages.Count(Message::GamePhase) == 1; });
  EXPECT_EQ(messages.Last(Message::GamePhase).Get<GamePhase>(), GamePhase::Game);
  RunUntil(match.client, "nine other crowds are there", [] { return CrowdMatch::Game()->GetPlayer(9); });

  match.client.Run(4);
  // Some may have fallen by now, but one surely does.
  for (int32_t team = 1; team < 10; team++) {
    auto* crowd = As<PlayerCrowd>(CrowdMatch::Game()->GetPlayer(team));
    if (!crowd) continue;
    As<TopDownPController>(crowd->Controller())->Death(nullptr);
    // One death is enough. It gives the results at least one fallen crowd, which must then stand
    // in the last place.
    break;
  }
  RunUntil(
      match.client, "the result is shown", [] { return CurrentPage() == Page::Result; }, 12);

  std::vector<int32_t> clock;
  std::vector<Notice> notices;
  for (const auto& [message, parameters] : messages.Entries()) {
    if (message == Message::Timer) clock.push_back(parameters.Get<int32_t>());
    // Other pages are requested too; only the notices carry a text and a colour as further
    // parameters.
    if (message == Message::RequestPage && parameters.Get<Page>() == Page::TimeInformer)
      notices.push_back({parameters.Get<std::string>(), parameters.Get<Color>()});
  }
  // Each second is told exactly once, from 12 - 1 = 11 down to 0. The full length itself is not
  // sent.
  EXPECT_THAT(clock, ElementsAre(11, 10, 9, 8, 7, 6, 5, 4, 3, 2, 1, 0));
  EXPECT_THAT(notices, ElementsAre(Notice{"battle_hint", Color::White()}, Notice{"10 sec", Color::Yellow()},
                                   Notice{"3 sec", Color::Red()}, Notice{"2 sec", Color::Red()},
                                   Notice{"1 sec", Color::Red()}));

  // The last page requested is the result, and its message carries the players in their final
  // order.
  const auto results = messages.Last(Message::RequestPage).Get<std::vector<Ref<IPlayerBase>>>();
  ASSERT_EQ(results.size(), 10u);
  for (int32_t i = 0; i < 10; i++) EXPECT_EQ(results[i]->Position(), i + 1);
  EXPECT_TRUE(results.back()->IsDead());
  std::set<std::string> names;
  for (const auto& player : results) names.insert(As<PlayerCrowdSimple>(player.Get())->Name());
  // Ten different names for ten crowds: a set would be smaller if two shared one.
  EXPECT_EQ(names.size(), 10u);
  EXPECT_EQ(std::ranges::count_if(results, [](const auto& player) { return player->IsMine(); }), 1);

  // What was recorded up to here is dropped, so the counts of loading below concern the return to
  // the hub alone.
  messages.Clear();
  // The button for the single reward is held back at first and appears only after some seconds.
  match.client.Run(3.2);
  match.client.driver.Click("Rewards/Single");
  RunUntil(match.client, "the map is loaded anew", [&] {
    // Checked each time the condition is asked, so the camera must stay on during the whole change
    // of maps, not only at its end.
    EXPECT_TRUE(BehaviourBase::MainCamera()->Camera()->IsEnabled()) << "the menu is seen on black";
    return messages.Count(Message::LevelLoaded) > 0;
  });
  WaitForHub();
  // One request and one loading: a second of either would mean that the map was loaded twice for
  // one return.
  EXPECT_EQ(messages.Count(Message::LoadLevelRequest), 1);
  EXPECT_EQ(messages.Count(Message::LevelLoaded), 1);
  EXPECT_EQ(CrowdMatch::Counter("longs.sessions")->Value(), sessions + 1);
  EXPECT_EQ(CrowdMatch::Counter("longs.battles")->Value(), 1);
}

TEST_F(CrowdPlay, StartsOnceTheMapIsThereHoweverEarlyThePlayerPresses) {
  BehaviourBase::UI()->Reaction(Message::ToHangar, {});
  // Sent without a frame in between, so the map is still being replaced when the start is asked
  // for. The request must be kept until the map is there and not be lost.
  BehaviourBase::UI()->Reaction(Message::ToBattle, {});
  RunUntil(match.client, "the match runs", [] { return CurrentPage() == Page::GameMode; });
  RunUntil(match.client, "his crowd plays", [] { return CrowdMatch::Game()->GetPlayer(0); });
}

TEST(CrowdNames, AreNeverThatOfThePlayer) {
  // Ten names for nine rivals: if the player is called Ann, exactly the other nine are left and
  // each has to be used once.
  CrowdMatch match(
      std::string(fewPeople) + R"(, "nicks": ["Ann", "B", "C", "D", "E", "F", "G", "H", "I", "J"])",
      WithoutPresent());
  ExtensionsBase::GetData<DataString>(ReferenceType::Strings, "strings.login")->Set("Ann");
  match.Start();
  RunUntil(match.client, "nine other crowds are there", [] { return CrowdMatch::Game()->GetPlayer(9); });
  std::set<std::string> names;
  // The set sorts the names, so the order in which the rivals took them does not matter.
  for (int32_t team = 1; team < 10; team++) names.insert(CrowdMatch::Game()->GetPlayer(team)->Name());
  EXPECT_THAT(names, ElementsAre("B", "C", "D", "E", "F", "G", "H", "I", "J"));
}

// Looks at each picture of the first second.
Routine CountPeople(std::set<int32_t>* seen) {
  for (int32_t frame = 0; frame < 40; frame++) {
    // Waits for the end of the frame, when its updates are done, to see what the player would see
    // in the picture.
    co_await engine::FrameEnd();
    PlayerCrowd* mine = CrowdMatch::Mine();
    // A crowd that is not yet set up is left out; from the moment it is, its number is shown and
    // counts.
    if (mine && mine->Inited()) seen->insert(mine->Power());
  }
}

TEST_F(CrowdPlay, NeverShowsACrowdOfNobodyAtTheStart) {
  std::set<int32_t> seen;
  // Started before the battle is asked for, so no early frame is missed.
  BehaviourBase::Coroutines()->StartStaticCoroutine(BehaviourBase::GameManager<GameManagerCrowd>(),
                                                    CountPeople(&seen));
  BehaviourBase::UI()->Reaction(Message::ToBattle, {});
  for (int32_t frame = 0; frame < 40; frame++) match.client.Frame(0.03);
  // Shows that the crowd did appear within the frames, and guards the next line, since an empty
  // set has no first element.
  ASSERT_FALSE(seen.empty());
  // The set is sorted, so its first element is the smallest number that was ever seen.
  EXPECT_GT(*seen.begin(), 0);
}

TEST_F(CrowdPlay, CallsThePlayerAsTheHubDoes) {
  // A generated name is shortened for display. The crowd in the match must carry the same short
  // form as the header of the hub.
  ExtensionsBase::GetData<DataString>(ReferenceType::Strings, "strings.login")->Set("Player_1798403315");
  const std::string name = match.client.driver.Text("Header(Clone)/Name/Text");
  match.Start();
  EXPECT_EQ(CrowdMatch::Mine()->Name(), name);
}

TEST_F(CrowdPlay, KeepsTheResultWhileOthersFightOn) {
  match.Start();
  RunUntil(match.client, "there are others", [] { return CrowdMatch::Game()->GetPlayer(2); });
  match.client.Run(3.5);  // the shield of the start
  As<TopDownPController>(CrowdMatch::Mine()->Controller())->Death(nullptr);
  RunUntil(match.client, "the result is shown", [] { return CurrentPage() == Page::Result; });
  match.client.Run(3);
  // Collected only now, since some of the rivals may have fallen in the meantime. Two are needed:
  // one to win and one to lose.
  std::vector<PlayerCrowd*> fighters;
  for (int32_t team = 1; team < 10; team++) {
    if (auto* crowd = As<PlayerCrowd>(CrowdMatch::Game()->GetPlayer(team))) fighters.push_back(crowd);
  }
  ASSERT_GE(fighters.size(), 2u);
  // A fight between two others goes on behind the result page. Its news must not replace the page
  // that the player is reading.
  fighters[0]->Recruiter()->Kill(nullptr, nullptr, fighters[1], false, true);
  match.client.Run(3);
  EXPECT_EQ(CurrentPage(), Page::Result);
}

// The tasks and the leaderboards count them at different moments.
TEST_F(CrowdPlay, CountsTheSameBeatenCrowdsEverywhere) {
  CrowdMatch::Counter("longs.time.battle")->Set(6);
  match.Start();
  // Lets the player's crowd defeat the given one. The shield is taken off first, because the match
  // has only just begun and it would still protect the victim.
  const auto beat = [](int32_t team) {
    auto* crowd = As<PlayerCrowd>(CrowdMatch::Game()->GetPlayer(team));
    ASSERT_TRUE(crowd);
    crowd->SetShield(false);
    CrowdMatch::Mine()->Recruiter()->Kill(nullptr, nullptr, crowd, false, true);
  };
  RunUntil(match.client, "there are others", [] { return CrowdMatch::Game()->GetPlayer(9); });
  match.client.Run(0.2);
  beat(1);
  RunUntil(
      match.client, "the result is shown", [] { return CurrentPage() == Page::Result; }, 10);
  // The result has been settled by now, so this victory must count nowhere: both counters stay at
  // the one from within the match.
  beat(2);  // who still stands in the player's crowd behind it
  EXPECT_EQ(CrowdMatch::Counter("longs.kills")->Value(), 1);
  EXPECT_EQ(CrowdMatch::Counter("longs.kills.tournament")->Value(), 1);
}

TEST_F(CrowdPlay, OffersMoreInTheNewLanguage) {
  // Fixes the event, as the factor in the label depends on it: another one, the lucky day, offers
  // three times the reward.
  RunEvent("events.dayOfForce");
  ExtensionMethods::Localization()->SetSystemLanguage(DeviceLanguage::Russian);
  Ask({Page::Result});
  match.client.Run(0.5);
  EXPECT_EQ(match.client.driver.Text("Rewards/Double"), "Забрать ×2");
}

// The rewards. The winner has killed two crowds.

struct Payout {
  // Becomes the name of the test case, for which googletest allows only letters, digits and
  // underscores. The amounts below are what is added, without the bonus for a new level.
  const char* title;
  const char* button;
  bool luckyDay;
  double money, experience;
};

// Adds the parameter to the fixture, so each case starts from a client and a profile of its own.
class CrowdPayout : public CrowdPlay, public testing::WithParamInterface<Payout> {};

TEST_P(CrowdPayout, GrantsWhatTheButtonSays) {
  RunEvent(GetParam().luckyDay ? "events.luckyDay" : "events.dayOfForce");

  const double moneyBefore = Amount("resources.money");
  const double experienceBefore = Amount("resources.experience");
  Ask({Page::Result, std::vector<Ref<IPlayerBase>>{Winner()}});
  match.client.Run(1);
  // After 1 s only the advert is offered; after 3.2 s in all the plain button has come and either
  // can be clicked.
  EXPECT_FALSE(match.client.driver.IsActive("Rewards/Single")) << "the advert is offered alone at first";
  match.client.Run(2.2);
  EXPECT_EQ(match.client.driver.Text("Rewards/Money/Amount"), "100");
  EXPECT_EQ(match.client.driver.Text("Rewards/Double"), GetParam().luckyDay ? "Take ×3" : "Take ×2");
  match.client.Picture("crowd-result");
  MessageRecorder messages(StaticType::UI);
  match.client.driver.Click(GetParam().button);
  // The second click comes without a frame in between and must not grant the reward again.
  match.client.driver.Click(GetParam().button);  // a nervous finger
  WaitForHub();

  // Reaching the second level pays 30 coins on top. With 50 points it is missed; 100 and 150 reach
  // it, so the doubled reward brings 200 + 30 = 230 coins.
  const double levelUp = GetParam().experience < 100 ? 0 : 30;  // the second level begins at 100
  EXPECT_EQ(Amount("resources.money"), moneyBefore + GetParam().money + levelUp);
  EXPECT_EQ(Amount("resources.experience"), experienceBefore + GetParam().experience);
  EXPECT_EQ(CrowdMatch::Counter("longs.wins")->Value(), 1);
  // Compared as a string, because two plain pointers would be compared by address.
  const bool watched = GetParam().button == std::string("Rewards/Double");
  // The message that leads back to the hub says whether an advert was watched for the reward.
  EXPECT_EQ(messages.Last(Message::ToHangar).Get<bool>(), watched);
  int32_t interstitials = 0;
  for (const auto& [message, parameters] : messages.Entries()) {
    if (message == Message::RequestADS && parameters.Get<std::string>() == "result") interstitials++;
  }
  // Who took the plain reward is shown an advert on the way back; who has just watched one is
  // spared it.
  EXPECT_EQ(interstitials, watched ? 0 : 1);
}

// The winner's base reward is 100 coins and 50 points. An advert doubles it, or triples it on the
// lucky day: 300 and 150. Without an advert the lucky day changes nothing. The last argument names
// each case by its title.
INSTANTIATE_TEST_SUITE_P(, CrowdPayout,
                         testing::Values(Payout{"Once", "Rewards/Single", false, 100, 50},
                                         Payout{"AfterAnAdvert", "Rewards/Double", false, 200, 100},
                                         Payout{"OnceOnALuckyDay", "Rewards/Single", true, 100, 50},
                                         Payout{"AfterAnAdvertOnALuckyDay", "Rewards/Double", true, 300,
                                                150}),
                         [](const auto& info) { return std::string(info.param.title); });

TEST(CrowdPurse, KeepsTheRewardOfAResultOnWhichTheGameIsKilled) {
  const engine::ExpectedTraces traces(crowdTraces);
  const engine::TemporaryFolder folder;
  std::optional<TestClient> client;
  const auto launch = [&] {
    client.emplace(TestSetup{.project = "crowd", .files = WithoutPresent(), .dataFolder = folder.Path()});
    RunUntil(*client, "the crowd stands in the hub",
             [] { return !CrowdMatch::Game()->CurrentObjects().empty(); });
    client->Run(0.2);  // its windows are there
  };
  // Looks the records up at each call, because every launch replaces the client that holds them.
  const auto owned = [] {
    std::vector<double> amounts;
    for (const char* id : {"resources.money", "resources.experience"})
      amounts.push_back(ExtensionsBase::GetData<DataResource>(ReferenceType::Resources, id)->Value());
    return amounts;
  };
  launch();
  ASSERT_THAT(owned(), ElementsAre(50, 0));
  // The reward has to survive a kill even while the ordinary saving is switched off.
  BehaviourBase::Profile()->SetAllowSave(false);  // as in a match
  BehaviourBase::UI()->Reaction(Message::RequestPage,
                                {Page::Result, std::vector<Ref<IPlayerBase>>{Winner()}});
  client->Run(1);
  // Nothing is credited while the page is open, though the kill below must not lose the reward
  // either.
  EXPECT_THAT(owned(), ElementsAre(50, 0)) << "the advert may still raise it";
  client->Kill();
  launch();
  // The next launch pays the plain reward of 100 coins and 50 points, as no advert was watched.
  EXPECT_THAT(owned(), ElementsAre(50 + 100, 50));
  client->Kill();
  // A second restart tells a reward that was settled from one that is merely paid at each launch.
  launch();
  EXPECT_THAT(owned(), ElementsAre(50 + 100, 50)) << "it is paid once";
}

// Its login page is that of games whose backend keeps the records.
TEST(CrowdStart, LeadsToTheMenuOnADeviceThatHasLostItsIdentity) {
  const engine::ExpectedTraces traces(crowdTraces);
  // The restored records are reported as an error, which would otherwise fail the test. How often
  // it comes does not matter.
  const engine::ExpectedError restored("It is restored from", engine::ExpectedError::anyNumber);
  const engine::TemporaryFolder folder;
  std::optional<TestClient> client;
  const auto launch = [&] {
    client.emplace(TestSetup{.project = "crowd", .files = WithoutPresent(), .dataFolder = folder.Path()});
    RunUntil(*client, "the menu is open", [] { return BehaviourBase::UI()->CurrentPage() == Page::Base; });
  };
  launch();
  client->Run(1);
  // The client is shut down before its files are touched, so that it can't write them again
  // afterwards.
  client.reset();
  // Takes away what identifies the device and then the player's json files. Files with other
  // endings stay, and the records can be restored from what remains.
  for (const char* file : {"/device.id", "/device.journal"}) std::filesystem::remove(folder.Path() + file);
  for (const auto& entry : std::filesystem::directory_iterator(folder.Path() + "/player")) {
    if (entry.path().extension() == ".json") std::filesystem::remove(entry);
  }
  // The check is inside: the launch succeeds only if the menu opens, and it would wait in vain on
  // a login page.
  launch();
}

// A defeat

std::map<std::string, std::string> WithDefeat() {
  auto files = WithoutPresent();
  // Adds a window for the page Fail to the game's files. The names of the fields are bound to the
  // paths of its children, which the test reads and clicks below.
  files["UI/Parts/Base/Defeat.json"] = R"({
    "template": "UI/Windows/Popup",
    "CROWD::WindowOwnKilled": {
      "pages": ["Fail"], "killerNickNameText": "Window/Killer", "moneyAmountText": "Window/Money", "okButton": "Window/Ok"
    },
    "children": {"Window": {"children": {
      "Killer": {"template": "UI/Widgets/Number"},
      "Money": {"template": "UI/Widgets/Number"},
      "Ok": {"template": "UI/Widgets/ButtonGreen"}
    }}}
  })";
  return files;
}

TEST(CrowdDefeat, NamesTheKillerAndPaysWhatHasBeenEarned) {
  CrowdMatch match(fewPeople, WithDefeat());
  match.Start();
  RunUntil(match.client, "there are others", [] { return CrowdMatch::Game()->GetPlayer(1); });
  PlayerCrowd* own = CrowdMatch::Mine();
  // Gives the defeat something to pay for, so the amount can't be 0 and the comparison after the
  // click means something.
  own->IncrementStat("kills", 3);
  auto* killer = As<PlayerCrowd>(CrowdMatch::Game()->GetPlayer(1));
  BehaviourBase::UI()->Reaction(Message::RequestPage,
                                {Page::Fail, Ref<PlayerCrowd>(own), Ref<PlayerCrowd>(killer)});
  match.client.Run(0.5);
  const engine::Driver& driver = match.client.driver;
  EXPECT_EQ(driver.Text("Defeat(Clone)/Window/Killer"), killer->Name());
  EXPECT_EQ(driver.Color("Defeat(Clone)/Window/Killer"), killer->Color());
  // The amount is read from the label and then compared with what arrives, so the window must pay
  // exactly what it has shown.
  const int shown = std::stoi(driver.Text("Defeat(Clone)/Window/Money"));
  EXPECT_GE(shown, 30);

  auto* money = ExtensionsBase::GetData<DataResource>(ReferenceType::Resources, "resources.money");
  const double before = money->Value();
  MessageRecorder messages(StaticType::UI);
  match.client.driver.Click("Defeat(Clone)/Window/Ok");
  match.client.Run(0.3);
  EXPECT_EQ(money->Value(), before + shown);
  EXPECT_EQ(messages.Count(Message::ToHangar), 1);
  // Other adverts may be asked for too, so any request with this place among the messages is
  // enough.
  EXPECT_TRUE(std::ranges::any_of(messages.Entries(), [](const MessageRecorder::Entry& entry) {
    return entry.message == Message::RequestADS && entry.parameters.Get<std::string>() == "fail";
  }));
}

// The pages that wait for the hub

TEST_F(CrowdPlay, AnnouncesOneThingAfterTheOther) {
  // Three pieces of news wait at once: two looks that were earned and a reward from a leaderboard.
  // The visit to another page makes the menu look for them.
  for (const char* quest : {"quests.pirate", "quests.ninja"})
    ExtensionsBase::GetData<DataQuest>(ReferenceType::Quests, quest)->SetLevel(1);
  ExtensionsBase::GetData<DataTop>(ReferenceType::Tops, "tops.kills")->RewardPlace = 2;
  MessageRecorder messages(StaticType::UI);
  Ask({Page::Settings});
  Ask({Page::Base});

  for (const char* look : {"Pirates", "Ninjas"}) {
    // Three frames are 0.06 s. The next window must follow that quickly, before a player could
    // start something else in the menu.
    for (int frame = 0; frame < 3; frame++) match.client.Frame(0.02);
    EXPECT_EQ(CurrentPage(), Page::Congratulation);
    match.client.Run(0.4);
    EXPECT_EQ(match.client.driver.Text("Unlocked(Clone)/Window/Title"), "A new look!");
    EXPECT_EQ(match.client.driver.Text("Unlocked(Clone)/Window/Name"), look);
    match.client.driver.Click("Unlocked(Clone)/Window/Ok");
    RunUntil(match.client, "the window closes", [] { return CurrentPage() == Page::Base; });
  }
  for (int frame = 0; frame < 3; frame++) match.client.Frame(0.02);
  EXPECT_EQ(CurrentPage(), Page::CongratulationReward);
  match.client.Run(0.4);
  match.client.driver.Click("TopReward(Clone)/Window/Ok");
  match.client.Run(0.5);

  messages.Clear();
  // The same way back to the menu once more: each piece of news was marked as told, so none may
  // come again.
  Ask({Page::Settings});
  Ask({Page::Base});
  match.client.Run(0.5);
  EXPECT_EQ(CurrentPage(), Page::Base) << "nothing is told twice";
}

TEST_F(CrowdPlay, CelebratesAClimbInALeaderboardOnce) {
  auto* top = ExtensionsBase::GetData<DataTop>(ReferenceType::Tops, "tops.recruits");
  // Sets the player's place, leaves the menu for the quests and returns, as the menu compares
  // places when it opens. Gives back the page that is then open.
  const auto visitHubAt = [&](int64_t own) {
    Rank(top, own);
    match.client.driver.Click("ToQuests");
    match.client.Run(0.5);
    match.client.driver.Click("Quests(Clone)/Window/Close");
    match.client.Run(0.8);
    return CurrentPage();
  };
  // The first visit has nothing to compare with, and the second one is a fall from 8 to 9, as a
  // smaller number is the better place. Neither is celebrated.
  EXPECT_EQ(visitHubAt(8), Page::Base);
  EXPECT_EQ(visitHubAt(9), Page::Base);
  for (const DeviceLanguage language : {DeviceLanguage::English, DeviceLanguage::Russian}) {
    ExtensionMethods::Localization()->SetSystemLanguage(language);
    // From 9 to 4 and then from 4 to 1: both are climbs, each seen in another language.
    ASSERT_EQ(visitHubAt(language == DeviceLanguage::English ? 4 : 1), Page::NewTop);
    match.client.Run(1);
    match.client.Picture("crowd-climb-" + engine::ToText(language));
    match.client.driver.Click("Climb(Clone)/Window/Close");
    match.client.Run(0.8);
    EXPECT_EQ(CurrentPage(), Page::Base);
  }
  // The place is still 1, so there is nothing new to celebrate.
  EXPECT_EQ(visitHubAt(1), Page::Base);
}

TEST_F(CrowdPlay, HazeAndSkyChangeFromMatchToMatch) {
  std::vector<Color> seen;
  for (int32_t round = 0; round < 12 && seen.size() < 3; round++) {
    ExtensionsBase::Reaction(StaticType::UI, Message::ToHangar);
    WaitForHub();
    const Color haze = engine::Atmosphere::Current()->fogColor;
    // The background of the camera must have the colour of the haze, or distant things would stand
    // out against it.
    EXPECT_EQ(BehaviourBase::MainCamera()->Camera()->background, haze);
    if (std::ranges::find(seen, haze) != seen.end()) continue;
    seen.push_back(haze);
    // A match is started only for a colour not seen before, to take its picture. The next round
    // leads back to the hub.
    match.Start();
    match.client.Picture("crowd-haze-" + std::to_string(seen.size()));
  }
  EXPECT_EQ(seen.size(), 3u);
}

TEST(CrowdHub, TheLengthOfAMatchCanBeSetFromOutside) {
  CrowdMatch match(fewPeople, {{"RemoteSettings.json",
                                R"({"class": "RemoteValues", "values": {"longs.time.battle": 90}})"}});
  // Read in the hub, before any start: the value from the remote settings has already replaced the
  // one of the game.
  EXPECT_EQ(CrowdMatch::Game()->timer, 90);
}

TEST_F(CrowdPlay, AnnouncesAFeatureOnceThoughTheMenuComesBackMeanwhile) {
  // The number of matches changes while the menu is away, as it would in a real match. Its return
  // then brings the news.
  Ask({Page::GameMode});
  CrowdMatch::Counter("longs.battles")->Set(1);
  Ask({Page::Base});
  match.client.Run(0.5);
  EXPECT_EQ(CurrentPage(), Page::CongratulationFeature);
  match.client.driver.Click("Feature(Clone)/Window/Ok");
  match.client.Run(0.5);
  // Closing the window opens the menu once more. The feature counts as announced by then, so the
  // menu stays.
  EXPECT_EQ(CurrentPage(), Page::Base);
}

TEST_F(CrowdPlay, OpensMoreOfTheMenuAfterSomeMatches) {
  const std::vector<const char*> buttons = {"ToEffects", "ToTops", "Small/Social"};
  for (const char* button : buttons) EXPECT_FALSE(match.client.driver.IsActive(button)) << button;
  RunEvent("events.dayOfForce");
  // The event is marked as known, or its own window could come between those of the features.
  ExtensionsBase::GetDatas<DataGameEvents>(ReferenceType::GameEvents)->Current()->SetInformed(true);
  Ask({Page::GameMode});
  CrowdMatch::Counter("longs.battles")->Set(6);
  Ask({Page::Base});
  // Three buttons but two windows: the rounds end after the second, and the last button must
  // appear without any news.
  for (size_t told = 0; told < buttons.size() - 1; told++) {  // the last one has no window
    RunUntil(match.client, "the next one is told",
             [] { return CurrentPage() == Page::CongratulationFeature; });
    match.client.Run(0.5);
    match.client.driver.Click("Feature(Clone)/Window/Ok");
    match.client.Run(0.5);
  }
  for (const char* button : buttons) EXPECT_TRUE(match.client.driver.IsActive(button)) << button;
}

TEST_F(CrowdPlay, PaysOnceForAVisitToItsPage) {
  // Makes the feature available directly, without the matches that would otherwise open it.
  ExtensionsBase::GetData<DataFeature>(ReferenceType::Features, "features.social")->SetAvailable(true);
  Ask({Page::GameMode});
  Ask({Page::Base});
  match.client.Run(0.5);
  const double money = Amount("resources.money");
  match.client.driver.Click("Small/Social");
  match.client.Run(0.5);
  match.client.driver.Click("Social(Clone)/Window/Follow");
  match.client.Run(0.5);
  EXPECT_EQ(CurrentPage(), Page::Base);
  EXPECT_EQ(Amount("resources.money"), money + 100);
  // The button disappears with the payment, so there is no way to be paid twice.
  EXPECT_FALSE(match.client.driver.IsActive("Small/Social"));
}

TEST_F(CrowdPlay, TellsOnceWhatThePlayerCanBuyAndOnlyInTheMenuItself) {
  const auto isTold = [&] { return match.client.driver.IsActive("Informer/Banner"); };
  // Enough for a purchase. The menu is then left and opened again, as it looks for affordable
  // things when it opens.
  ExtensionsBase::GetData<DataResource>(ReferenceType::Resources, "resources.money")->Set(100);
  Ask({Page::GameMode});
  Ask({Page::Base});
  match.client.Run(0.5);
  EXPECT_TRUE(isTold());
  Ask({Page::Settings});
  match.client.Run(0.2);
  // The banner belongs to the menu and must be gone soon after another page has opened.
  EXPECT_FALSE(isTold());
  Ask({Page::GameMode});
  Ask({Page::Base});
  match.client.Run(0.5);
  // The banner comes only once, but the mark on the button stays as long as something can be
  // bought.
  EXPECT_FALSE(isTold());
  EXPECT_TRUE(match.client.driver.IsActive("ToLooks/CanBuy"));
}

TEST_F(CrowdPlay, StartsWithThePeopleThatAVideoPromises) {
  // Signed, so that it compares with plain numbers without a warning. The count starts at 3 and
  // the video adds 10, which makes 13.
  const auto crowd = [] { return std::ssize(CrowdMatch::Game()->CurrentObjects()); };
  EXPECT_EQ(crowd(), 3);
  match.client.driver.Click("Boosts/People/Button");
  RunUntil(match.client, "ten more have come", [&] { return crowd() == 13; });
}

// A player may have so many people that a map has no free square for them.
TEST_F(CrowdPlay, StandsAroundTheThingsBehindItsLeader) {
  const auto crowd = [] { return CrowdMatch::Game()->CurrentObjects(); };
  const engine::Transform* leader = crowd().front()->transform;
  auto* car = engine::Instantiate(engine::Resources::Load<ColliderInfo>("Maps/Props/Car"));
  // Puts a car 4 units behind the leader, where the new people would line up.
  car->transform->SetPosition(leader->Position() - leader->Forward() * 4);
  match.client.driver.Click("Boosts/People/Button");
  RunUntil(match.client, "ten more have come", [&] { return crowd().size() == 13; });
  // Measured from the middle of the car, so nobody may stand inside it.
  for (engine::SceneObject* person : crowd())
    EXPECT_GT(person->transform->Position().DistanceTo(car->transform->Position()), 1.4f);
}

TEST_F(CrowdPlay, AsksBeforeEscapeLeavesTheGame) {
  match.client.driver.Press(engine::Key::Escape);
  match.client.Run(0.5);
  EXPECT_EQ(CurrentPage(), Page::ExitMenu);
  // The same key closes the question that it opened, and must not be taken for a yes.
  match.client.driver.Press(engine::Key::Escape);
  match.client.Run(0.5);
  EXPECT_EQ(CurrentPage(), Page::Base);
  EXPECT_FALSE(match.client.IsQuitRequested());
}

TEST_F(CrowdPlay, ClosesTheNewsOfALookWithEscape) {
  auto* looks = ExtensionsBase::GetDatas<DataUnitsCrowd>(ReferenceType::Units);
  Ask({Page::Congratulation, looks->GetItem<DataUnitCrowd>("units.cook")});
  match.client.Run(0.5);
  // The window is asked for from the hub, so the page of the battle must not appear behind it.
  EXPECT_FALSE(match.client.driver.IsActive("Battle(Clone)"));
  match.client.driver.Press(engine::Key::Escape);
  match.client.Run(0.5);
  EXPECT_EQ(CurrentPage(), Page::Base);
}

TEST_F(CrowdPlay, KeepsAPageWhileAnotherWindowIsOpen) {
  Ask({Page::Quests});
  // Goes through the queue and not to the UI directly: a queued page waits while a window is open
  // and comes up once the menu is back.
  BehaviourBase::EventsQueue()->AddToQueue(StaticType::UI, Message::RequestPage, true, {Page::LevelUp});
  match.client.Run(0.5);
  EXPECT_EQ(CurrentPage(), Page::Quests);
  Ask({Page::Base});
  match.client.Run(0.5);
  EXPECT_EQ(CurrentPage(), Page::LevelUp);
}

TEST_F(CrowdPlay, PaysWhatTheNewLevelSays) {
  const double money = Amount("resources.money");
  // The second level begins at 100 points. Setting the value is enough; the window and the payment
  // follow by themselves.
  ExtensionsBase::GetData<DataResource>(ReferenceType::Resources, "resources.experience")->Set(100);
  match.client.Run(1);
  EXPECT_EQ(CurrentPage(), Page::LevelUp);
  EXPECT_EQ(match.client.driver.Text("RankUp(Clone)/Window/Title"), "Level 2!");
  EXPECT_EQ(match.client.driver.Text("RankUp(Clone)/Window/Amount"), "+30");
  const auto* amount = match.client.driver.Find("RankUp(Clone)/Window/Amount")->Get<engine::TextGraphic>();
  const auto* icon = match.client.driver.Find("RankUp(Clone)/Window/Amount/Icon")->Get<engine::Rectangle>();
  // The icon stands beside the text inside the same rectangle, so it must be wide enough for both.
  EXPECT_GE(amount->rectangle->Size().x, icon->Size().x + amount->PreferredWidth());
  EXPECT_EQ(Amount("resources.money"), money + 30);
  EXPECT_EQ(match.client.driver.Text("Header(Clone)/Experience/Amount"), "100");
}

TEST_F(CrowdPlay, KeepsTheCrowdAtItsLeaderWhenFramesAreFew) {
  match.Start();
  auto* leader = As<TopDownPController>(CrowdMatch::Mine()->Controller());
  for (int32_t frame = 0; frame < 12; frame++) {
    // The leader walks for three frames, 0.75 s, and then stands for nine, 2.25 s, in which what
    // follows it has to catch up even at four frames per second.
    leader->SetAxis(0, frame < 3 ? 1 : 0);
    match.client.Frame(0.25);
  }
  EXPECT_LT(leader->Interpolator()->Position().DistanceTo(leader->transform->Position()), 0.1f);
}

// The labels

// The area of the screen that it covers.
engine::Rect Covered(const engine::Driver& driver, const std::string& path) {
  // Corners 0 and 2 are opposite ones, the lower left and the upper right, so their difference is
  // the size of the rectangle.
  const auto corners = As<engine::Rectangle>(driver.Find(path)->transform)->WorldCorners();
  const engine::Vector2 low = corners[0].XY();
  return {low.x, low.y, corners[2].x - low.x, corners[2].y - low.y};
}

// The ranking

TEST_F(CrowdPlay, RanksAnewThoughNobodyJoins) {
  // The page of the match is opened without a match, so only the crowds made here are ranked.
  Ask({Page::GameMode});
  PlayerCrowd* mine = match.Lead(0, {0, 0, -30});
  PlayerCrowd* red = match.Lead(1, {-40, 0, -30});
  red->SetName("Red");
  match.Join(mine, 1);
  // A leader counts too: the player's crowd has 1 + 1 = 2 people and the red one 1 + 2 = 3, so red
  // leads.
  match.Join(red, 2);
  const auto first = [&] { return match.client.driver.Text("Ranking/Top/ItemBattleTopRating(Clone)/Name"); };
  EXPECT_EQ(first(), "Red");
  // Raises the power without a new member. The ranking has to follow the power and not wait until
  // somebody joins.
  mine->GradeUp(4);
  match.client.Run(0.1);
  EXPECT_EQ(first(), mine->Name());
}

TEST_F(CrowdPlay, RanksEqualCrowdsInTheOrderOfTheirPlaces) {
  Ask({Page::GameMode});
  PlayerCrowd* mine = match.Lead(0, {0, 0, -30});
  PlayerCrowd* red = match.Lead(1, {-40, 0, -30});
  match.Join(mine, 1);
  match.Join(red, 2);
  const auto first = [&] { return match.client.driver.Text("Ranking/Top/ItemBattleTopRating(Clone)/Place"); };
  EXPECT_EQ(first(), "#1");
  // For a moment the second one is the stronger.
  mine->GradeUp(4);
  // Makes the two equal before a frame has run. The row on top must then carry the first place,
  // not one left over from the moment between the two calls.
  red->GradeUp(1);
  // The case exists only with equal power, so the test stops here if the grades ever come to weigh
  // differently.
  ASSERT_EQ(mine->Power(), red->Power());
  match.client.Run(0.1);
  EXPECT_EQ(first(), "#1");
}

// Also in a picture that is drawn before the ranking has followed.
TEST_F(CrowdPlay, ShowsEachPlaceOnceWhileTwoCrowdsChangePlaces) {
  Ask({Page::GameMode});
  PlayerCrowd* mine = match.Lead(0, {0, 0, -30});
  PlayerCrowd* red = match.Lead(1, {-40, 0, -30});
  match.Join(mine, 1);
  match.Join(red, 2);
  match.client.Run(0.1);
  // Reads the places in the order of the rows, as they stand at this moment.
  const auto places = [&] {
    std::vector<std::string> texts;
    for (engine::Transform* row : match.client.driver.Find("Ranking/Top")->transform->Children())
      texts.push_back(row->Find("Place")->object->Get<engine::TextGraphic>()->Text());
    return texts;
  };
  ASSERT_THAT(places(), ElementsAre("#1", "#2"));
  mine->GradeUp(4);
  // No frame has run since the change, so the order of power and the ranking differ here. Even so
  // no place may appear twice.
  EXPECT_THAT(places(), ElementsAre("#1", "#2"));
  match.client.Run(0.1);
  EXPECT_THAT(places(), ElementsAre("#1", "#2"));
}

TEST_F(CrowdPlay, RanksEveryCrowdOnceWhenFewAreLeft) {
  Ask({Page::GameMode});
  PlayerCrowd* mine = match.Lead(0, {0, 0, -30});
  PlayerCrowd* fallen = match.Lead(2, {40, 0, -30});
  match.Lead(1, {-40, 0, -30});
  match.client.Run(0.1);
  // Counts active rows only: a row that is not needed may be hidden instead of destroyed.
  const auto rows = [&] {
    return std::ranges::count_if(match.client.driver.Find("Ranking/Top")->transform->Children(),
                                 [](engine::Transform* row) { return row->object->IsActiveSelf(); });
  };
  match.Join(mine, 1);
  EXPECT_EQ(rows(), 3);
  // The crowd vanishes without a defeat being reported. The ranking must notice by itself and drop
  // to two rows.
  engine::Scenes::Destroy(fallen->object);
  match.Join(mine, 1);
  match.client.Run(0.1);
  EXPECT_EQ(rows(), 2);
  BehaviourBase::UI()->Reaction(Message::ToHangar, {});
  EXPECT_EQ(rows(), 0);  // the next match begins without them
}

TEST_F(CrowdPlay, KeepsALongNameThatThePlayerOnlyLooksAt) {
  auto* login = ExtensionsBase::GetData<DataString>(ReferenceType::Strings, "strings.login");
  login->Set("Player_1798403315");
  EXPECT_EQ(match.client.driver.Text("Header(Clone)/Name/Text"), "Player_315");
  Ask({Page::EditUserName, Page::Base});
  match.client.Run(0.5);
  // The player confirms without typing. The short form is for display only and must not overwrite
  // the full name.
  match.client.driver.Click("Name(Clone)/Window/Ok");
  match.client.Run(0.5);
  EXPECT_EQ(login->Value(), "Player_1798403315");
}

TEST_F(CrowdPlay, TakesANewNameFromTheKeyboardAlone) {
  auto* login = ExtensionsBase::GetData<DataString>(ReferenceType::Strings, "strings.login");
  for (const std::string name : {"Ann", "Bob"}) {
    Ask({Page::EditUserName, Page::Base});
    match.client.Run(0.5);
    // Nothing is clicked first, so the field must have the focus when the window opens. The second
    // round shows that typing replaces the old name: Bob, not AnnBob.
    match.client.driver.Type(name);
    match.client.driver.Press(engine::Key::Enter);
    match.client.Run(0.5);
    EXPECT_EQ(login->Value(), name);
    EXPECT_EQ(CurrentPage(), Page::Base);
  }
}

TEST_F(CrowdPlay, LeavesAQuestionOpenWhileTheClockRuns) {
  CrowdMatch::Counter("longs.time.battle")->Set(12);
  MessageRecorder messages(StaticType::UI);
  match.Start();
  Ask({Page::ApplyExit, Page::GameMode});
  RunUntil(match.client, "ten seconds are left", [&] {
    // The notice for ten seconds has passed by now, and it would have taken the place of the
    // question. The count is asked first, as there is no last tick before one has come.
    return messages.Count(Message::Timer) > 0 && messages.Last(Message::Timer).Get<int32_t>() <= 9;
  });
  EXPECT_EQ(CurrentPage(), Page::ApplyExit);
}

TEST_F(CrowdPlay, LastsAsLongAsTheEventSaysOnlyDuringTheEvent) {
  auto* event = ExtensionsBase::GetDatas<DataGameEvents>(ReferenceType::GameEvents)
                    ->GetItem<DataGameEvent>("events.luckyDay");
  // The event carries a length of 40 s for the match, which counts only while the event runs.
  event->Reference()->settings->Set(SettingName::LifeTime, New<Clamper>(0.0f, 40.0f, 40.0f));
  event->Start();
  // Ties the clock of the match to this event.
  CrowdMatch::Game()->timeEventProcessor.eventReference = {ReferenceType::GameEvents, "events.luckyDay"};
  MessageRecorder messages(StaticType::UI);
  const auto firstSecond = [&] {
    // Forgets the ticks of the match before, so the value returned is the first of the new one:
    // its length less one.
    messages.Clear();
    match.Start();
    RunUntil(match.client, "the clock runs", [&] { return messages.Count(Message::Timer) > 0; });
    return messages.Last(Message::Timer).Get<int32_t>();
  };
  EXPECT_EQ(firstSecond(), 39);
  BehaviourBase::UI()->Reaction(Message::ToHangar, {});
  Ask({Page::Base});
  match.client.Run(1);
  WaitForHub();
  // The event ends only after the return to the hub, so the second match is the first one without
  // it and has its usual 120 s: 120 - 1 = 119.
  event->Reset(nullptr);
  EXPECT_EQ(firstSecond(), 119);
}

TEST_F(CrowdPlay, DropsTheButtonOfAnEventThatEndedBehindAnotherPage) {
  auto* events = ExtensionsBase::GetDatas<DataGameEvents>(ReferenceType::GameEvents);
  // Looked up at each call, as the button is destroyed and a kept pointer would not tell.
  const auto button = [] { return engine::Client::Current().scenes.First<ItemEventCrowd>(); };
  ASSERT_TRUE(button());
  Ask({Page::Shop});
  match.client.Run(0.5);
  // It has ended just now, so the next one is still to come.
  DataGameEvent* event = events->Current();
  // Shortens the event to a thousandth of a second, so it is over while the shop hides the menu.
  event->Reference()->settings->Set(SettingName::Duration, New<Clamper>(0.0f, 0.001f, 0.001f));
  ASSERT_FALSE(event->IsActual());
  Ask({Page::Base});
  match.client.Run(0.5);
  EXPECT_FALSE(button());
}

// The shop

TEST_F(CrowdPlay, ShowsWhoTriesALookOnInFullBesideTheShop) {
  auto& screen = match.client.Of<engine::Screen>();
  for (const auto& [isUpright, isOpenAlready] :
       {std::pair(false, false), {true, false}, {false, true}, {true, true}}) {
    // True when the screen lies but should stand, or stands but should lie; swapping the sides
    // turns it.
    if (screen.IsLying() == isUpright) std::swap(screen.width, screen.height);
    if (!isOpenAlready) {
      Ask({Page::Base});
      match.client.Run(1);
      Ask({Page::Shop});
    }
    // Gives the camera time to reach its place beside the shop.
    match.client.Run(4);
    auto* info = CrowdMatch::Game()->CurrentObjects().front()->Get<ColliderInfo>();
    // Projects a point of the leader's model to the screen as a fraction of its size. Height 0 is
    // at the feet and 2 at the hat.
    const auto seen = [&](float height) {
      return ExtensionMethods::From3DToUI(info->Model()->transform->PointToWorld({0, height, 0}),
                                          BehaviourBase::MainCamera());
    };
    const engine::Vector2 feet = seen(0), hat = seen(2);
    // He must fill more than a quarter of the height of the screen, with the hat below its upper
    // edge.
    EXPECT_GT(hat.y - feet.y, 0.25f);
    EXPECT_LT(hat.y, 1);
    const engine::Rect window = Covered(match.client.driver, "Looks(Clone)/Window");
    // The window is measured in pixels, so the fractions are multiplied by the size of the screen.
    // Upright, he stands above the window; lying, to the left of it with 50 pixels to spare.
    if (isUpright) {
      EXPECT_GT(feet.y * screen.Size().y, window.y + window.height);
    } else {
      EXPECT_LT(feet.x * screen.Size().x, window.x - 50);
    }
  }
}

TEST_F(CrowdPlay, SellsALookThatTheCrowdThenWears) {
  auto* money = ExtensionsBase::GetData<DataResource>(ReferenceType::Resources, "resources.money");
  money->Set(100);
  engine::Driver& driver = match.client.driver;
  driver.Click("Left/ToLooks");
  match.client.Run(0.5);
  EXPECT_TRUE(driver.IsActive("Looks(Clone)/Window/Info"));
  EXPECT_FALSE(driver.IsActive("Looks(Clone)/Window/Purchase"));

  auto* looks = ExtensionsBase::GetDatas<DataUnitsCrowd>(ReferenceType::Units);
  auto* cook = looks->GetItem<DataUnitCrowd>("units.cook");
  // Sends the message of a click on a look in the list. The window then shows what belongs to this
  // look.
  const auto pick = [&](const char* look) {
    auto* record = looks->GetItem<DataUnitCrowd>(look);
    BehaviourBase::UI()->Reaction(Message::ItemClick, {record, ReferenceType::Units});
    match.client.Run(0.2);
  };
  pick("units.astronaut");
  EXPECT_FALSE(driver.Get<engine::Button>("Purchase/Buy")->interactable) << "he is too dear";
  // The look stays picked and no frame is run: the button has to follow the money by itself.
  money->Set(10000);
  EXPECT_TRUE(driver.Get<engine::Button>("Purchase/Buy")->interactable)
      << "until the player has earned enough";
  money->Set(100);
  pick("units.pirate");
  EXPECT_FALSE(driver.IsActive("Looks(Clone)/Window/Purchase")) << "he is earned, not bought";
  pick("units.cook");
  driver.Click("Purchase/Buy");
  match.client.Run(0.3);

  // The cook costs 60, so 100 - 60 = 40 coins are left.
  EXPECT_EQ(Amount("resources.money"), 40);
  EXPECT_TRUE(cook->Bought());
  EXPECT_EQ(looks->Current(), cook);
  EXPECT_FALSE(driver.IsActive("Looks(Clone)/Window/Purchase"));

  const auto& crowd = CrowdMatch::Game()->CurrentObjects();
  ASSERT_EQ(crowd.size(), 3u);
  for (engine::SceneObject* person : crowd)
    EXPECT_EQ(person->Get<ColliderInfo>()->Customizer()->Material(), cook->Reference()->Material());
  const engine::Transform* leader = crowd[0]->transform;
  // Taken in the leader's own coordinates, so the check holds whichever way it faces. The change
  // of clothes must not have moved the others from their places.
  ExpectNear(leader->PointToLocal(crowd[1]->transform->Position()), Vector3(-5, 0, -2), 0.1f);
  ExpectNear(leader->PointToLocal(crowd[2]->transform->Position()), Vector3(-3, 0, -2), 0.1f);
}

TEST_F(CrowdPlay, ChangesItsLookWhereItStands) {
  auto* looks = ExtensionsBase::GetDatas<DataUnitsCrowd>(ReferenceType::Units);
  // Asks for the leader anew each time, since a change of look may put another object in its
  // place.
  const auto place = [] { return CrowdMatch::Game()->CurrentObjects().at(0)->transform->Position(); };
  const Vector3 before = place();
  for (const char* look : {"units.cook", "units.casual"}) {
    looks->SetCurrent(looks->GetItem<DataUnitCrowd>(look));
    // Checked right after the change, without a frame, so even a short jump would be noticed.
    ExpectNear(place(), before, 0.01f);
  }
}

TEST_F(CrowdPlay, TakesOffWhatWasOnlyTriedOn) {
  auto* looks = ExtensionsBase::GetDatas<DataUnitsCrowd>(ReferenceType::Units);
  auto* cook = looks->GetItem<DataUnitCrowd>("units.cook");
  auto* sparks = ExtensionsBase::GetDatas<DataEffectsCrowd>(ReferenceType::Effects)
                     ->GetItem<DataEffectCrowd>("effects.sparks");
  const auto leader = [] { return CrowdMatch::Game()->CurrentObjects().at(0)->Get<ColliderInfo>(); };
  const auto sparkles = [&] { return leader()->Model()->GetBelow<engine::ParticleSystem>() != nullptr; };
  // Opens the shop and clicks an item without buying it, which only puts it on for a look.
  const auto tryOn = [&](Data* record, ReferenceType type) {
    Ask({Page::Shop});
    match.client.Run(0.3);
    BehaviourBase::UI()->Reaction(Message::ItemClick, {record, type});
    match.client.Run(0.2);
  };
  const auto leave = [&] {
    Ask({Page::Base});
    match.client.Run(0.3);
  };

  tryOn(sparks, ReferenceType::Effects);
  EXPECT_TRUE(sparkles());
  // Nothing was bought, so leaving the shop must take the effect off again; the same goes for the
  // look below.
  leave();
  EXPECT_FALSE(sparkles());

  tryOn(cook, ReferenceType::Units);
  EXPECT_EQ(leader()->Customizer()->Material(), cook->Reference()->Material());
  leave();
  EXPECT_NE(leader()->Customizer()->Material(), cook->Reference()->Material());
}

}  // namespace
}  // namespace Morvik
