/*
 * Drives the corvandel variant of the crowd game through a test client and checks the pages, money
 * and texts that a player meets. The fixture starts one client and waits until the hub is usable;
 * its tests then click, send messages to the UI and let game time run before they look at the
 * outcome. Tests about money that must outlast a restart do without the fixture: they keep one
 * data folder and start several clients on it in turn. CrowdMatch serves here only through its
 * static accessors, which reach whatever client is running.
 */
#include <algorithm>
#include <optional>

#include "core/helpers/ExtensionMethods.h"
#include "core/services/StaticContainer.h"
#include "data/values/DataString.h"
#include "economy/prices/ReferencePriceResource.h"
#include "economy/ranks/ReferenceRanks.h"
#include "economy/resources/DataResource.h"
#include "engine/content/Resources.h"
#include "engine/graphics/Atmosphere.h"
#include "engine/graphics/Material.h"
#include "engine/graphics/Texture.h"
#include "projects/crowd/corvandel/WindowReviveCorvandel.h"
#include "projects/crowd/data/grades/DataObjectGrade.h"
#include "projects/crowd/map/TeamAISpawner.h"
#include "tests/projects/crowd/CrowdMatch.h"
#include "tests/support/MessageRecorder.h"
#include "tests/support/TemporaryFolder.h"
#include "ui/texts/DeviceLanguage.h"
#include "ui/texts/ILocalization.h"

namespace Morvik {
namespace {

// Members are built in the order of their declaration and destroyed in reverse, so the expected
// traces are in place before the client starts and stay until it has shut down. The constructor's
// body runs after both and can already drive the client.
class CorvandelTest : public testing::Test {
 protected:
  CorvandelTest() {
    // Both conditions are needed, since the tests click in the menu and also look at the people
    // without a wait of their own.
    RunUntil(client, "the crowd stands in the hub", [] {
      return BehaviourBase::UI()->CurrentPage() == Page::Base &&
             !CrowdMatch::Game()->CurrentObjects().empty();
    });
    client.Run(0.3);
  }

  // A bonus still runs then.
  void FightUntilHisMenFall() {
    client.driver.Click("Main(Clone)/Start");
    // Teams count from 0, which is the player's own, so player 9 is the last of the nine rivals.
    RunUntil(client, "nine other crowds are there", [] { return CrowdMatch::Game()->GetPlayer(9); });
    client.Run(3.5);  // the shield of the start
    auto* icon = engine::Resources::Load<engine::Sprite>("UI/Icons/Bonuses/bonuses.x2.icon");
    // Started just before the death so that it is running when the crowd falls. The test of the
    // restart relies on it: there it must be gone.
    CrowdMatch::Mine()->StartBonus("x2", {10.0f, icon, -1});
    As<TopDownPController>(CrowdMatch::Mine()->Controller())->Death(nullptr);
    // This time already counts towards the revive window, so a test that measures the countdown
    // has to include it.
    client.Run(0.4);
  }
  // The menu shows them after the first match.
  void OpenBarracks() {
    // One finished match unlocks the barracks, and the window that announces it has to be closed
    // before the menu below can be used.
    CrowdMatch::Counter("longs.battles")->Set(1);
    RunUntil(client, "they are told of", [] { return CurrentPage() == Page::CongratulationFeature; });
    client.Run(0.5);
    client.driver.Click("Feature(Clone)/Window/Ok");
    client.Run(0.5);
  }
  static Page CurrentPage() { return BehaviourBase::UI()->CurrentPage(); }

  engine::ExpectedTraces traces{crowdTraces};
  TestClient client{{.project = "corvandel"}};
};

TEST_F(CorvandelTest, EndsTheMatchWhenNobodyRevivesTheCrowd) {
  FightUntilHisMenFall();
  EXPECT_EQ(CurrentPage(), Page::Respawn);
  // The ring must have begun to empty in the 0.4 s since the death: 0.86 to 0.98 passes, a full
  // ring of 1 does not.
  EXPECT_NEAR(client.driver.Fill("Revive(Clone)/Window/Go/Ring/Fill"), 0.92f, 0.06f);
  const float time = client.scenes.First<UI::CORVANDEL::WindowReviveCorvandel>()->reviveTime;
  // The fixture has used 0.4 s of the countdown. This run ends 0.3 s before its end, when the
  // window must still be there, and the next 0.6 s end 0.3 s after it.
  client.Run(time - 0.7);
  EXPECT_EQ(CurrentPage(), Page::Respawn);
  client.Run(0.6);
  EXPECT_EQ(CurrentPage(), Page::Result);
  EXPECT_EQ(client.driver.IsActive("Revive(Clone)"), false);
}

TEST_F(CorvandelTest, EndsTheMatchAtOnceForWhoDeclinesToStartOver) {
  FightUntilHisMenFall();
  client.driver.Click("Revive(Clone)/Window/Close");
  client.Run(0.5);
  EXPECT_EQ(CurrentPage(), Page::Result);
  EXPECT_FALSE(client.driver.IsActive("Revive(Clone)"));
}

TEST_F(CorvandelTest, StartsAgainWithAFullClockAfterAnAdvert) {
  FightUntilHisMenFall();
  // Recording begins after the fall, so a phase message counted below can only be that of the
  // restarted match.
  MessageRecorder messages(StaticType::UI);
  client.driver.Click("Revive(Clone)/Window/Go");
  RunUntil(client, "the match runs", [&] { return messages.Count(Message::GamePhase) > 0; });
  // Read at the change of phase and before the first tick, while the clock still shows its full
  // two minutes.
  EXPECT_EQ(client.driver.Text("Clock/Time"), "02:00");
  RunUntil(client, "the clock runs", [&] { return messages.Count(Message::Timer) > 0; });
  // The first tick after a restart says 120 - 1 = 119. A clock that went on from the lost match
  // would say less, as more than 3.5 s of it were played.
  EXPECT_EQ(messages.Last(Message::Timer).Get<int32_t>(), 119);
  RunUntil(client, "all crowds are there", [] { return CrowdMatch::Game()->GetPlayers().size() == 10; });
  EXPECT_FALSE(CrowdMatch::Mine()->IsDead());
  EXPECT_EQ(CrowdMatch::Game()->CurrentObjects().size(), 1u + 2);
  // The x2 bonus of the lost match would be a second child here.
  EXPECT_EQ(client.driver.Find("Battle(Clone)/Bonuses")->transform->ChildCount(), 1)
      << "only the shield of the start is left of the bonuses";
  EXPECT_EQ(client.driver.Text("Battle(Clone)/Message/Text"), "The lost match has paid.\nBack to battle!");
  client.Picture("corvandel-back-to-battle");
}

TEST_F(CorvandelTest, TellsOfADefeatInTheFeedAlone) {
  client.driver.Click("Main(Clone)/Start");
  RunUntil(client, "nine other crowds are there", [] { return CrowdMatch::Game()->GetPlayer(9); });
  const auto crowd = [](int32_t team) { return As<PlayerCrowd>(CrowdMatch::Game()->GetPlayer(team)); };
  // Teams 1 and 2 are both rivals, so this is a defeat in which the player has no part. The page
  // opens for it, but its banner must stay hidden.
  BehaviourBase::UI()->Reaction(Message::RequestPage, {Page::BattleInfo, std::string(), crowd(1), crowd(2)});
  client.Run(0.2);
  EXPECT_EQ(CurrentPage(), Page::BattleInfo);
  EXPECT_EQ(client.driver.IsActive("BattleInfo(Clone)/Banner"), false);
}

TEST_F(CorvandelTest, ShowsATextOverAPlaceForAWhile) {
  engine::Transform* start = client.driver.Find("Main(Clone)/Start")->transform;
  BehaviourBase::UI()->Reaction(Message::RespawnMessage, {start, std::string("Onward!")});
  client.Run(1);
  // The reference is kept beyond the life of the object: it turns false once the text is
  // destroyed, which the last check uses. The text is there after 1 s and gone after 3 s.
  const Ref<engine::SceneObject> text = client.driver.Find("ItemMessage(Clone)");
  EXPECT_EQ(client.driver.Text("ItemMessage(Clone)"), "Onward!");
  EXPECT_LT(text->transform->Position().DistanceTo(start->Position()), 1);
  client.Run(2);
  EXPECT_FALSE(text);
}

// The system may end a program that it has paused.
TEST_F(CorvandelTest, PaysForCoinsInFlightWhenTheGameIsPaused) {
  auto* money = ExtensionsBase::GetData<DataResource>(ReferenceType::Resources, "resources.money");
  // Kept as a number, because the record itself changes when the coins are paid.
  const double before = money->Value();
  BehaviourBase::UI()->Reaction(
      Message::SpawnCoin, {client.driver.Find("Main(Clone)/Start")->transform,
                           New<ReferencePriceResource>(ReferenceType::Resources, "resources.money", -65)});
  // Long enough for the coins to be under way and too short for them to land, hence the unchanged
  // sum.
  client.Run(0.2);
  EXPECT_EQ(money->Value(), before);
  client.Pause(true);
  // A single short frame after the pause has to settle the whole sum. The price is negative, so it
  // is a gain: -65 adds 65.
  client.Frame(0.02);
  EXPECT_EQ(money->Value(), before + 65);
  client.Pause(false);
  // After the pause the coins have time to finish their flight, and must not pay a second time
  // when they arrive.
  client.Run(5);
  EXPECT_EQ(money->Value(), before + 65);
}

// The money sets off in several coins, one after the other.
TEST(CorvandelPurse, KeepsAllThatIsPaidOutWhileTheGameEnds) {
  const engine::ExpectedTraces traces(crowdTraces);
  // Says how long after the click the game ends, and whether it is killed or shut down in the
  // regular way by destroying the client.
  struct End {
    double secondsLater;
    bool isKilled;
  };
  // In the last one the first coins have landed.
  for (const auto& [secondsLater, isKilled] : {End{0.04, false}, End{0, true}, End{2.7, true}}) {
    // A new folder for each case gives it a fresh profile. It is declared before the client and so
    // outlives it.
    const engine::TemporaryFolder folder;
    std::optional<TestClient> client;
    // The record is looked up at each call, because the client that owns it is replaced between
    // the calls.
    const auto money = [] {
      return ExtensionsBase::GetData<DataResource>(ReferenceType::Resources, "resources.money")->Value();
    };
    // Called twice for each case. The second client finds what the first one left in the folder.
    const auto launch = [&] {
      client.emplace(TestSetup{.project = "corvandel", .dataFolder = folder.Path()});
      RunUntil(*client, "the hub is open", [] { return BehaviourBase::UI()->CurrentPage() == Page::Base; });
      client->Run(0.3);
    };
    launch();
    const double before = money();
    BehaviourBase::UI()->Reaction(Message::RequestPage,
                                  {Page::Result, std::vector<Ref<IPlayerBase>>{Winner()}});
    client->Run(8);  // the amount has been counted up
    const double shown = std::stod(client->driver.Text("Rewards/Money/Amount"));
    // Makes the final comparison mean something: with a reward of 0 it would hold even if nothing
    // were paid.
    ASSERT_GT(shown, 30);
    client->driver.Click("Rewards/Single");
    client->Run(secondsLater);
    if (isKilled) client->Kill();
    client.reset();
    launch();
    // Whatever had landed before the end and whatever had not, the sum after the restart must be
    // the full one, neither short nor doubled.
    EXPECT_EQ(money(), before + shown) << secondsLater;
  }
}

TEST(CorvandelPurse, PaysOnceForALostMatchWhateverThePlayerChooses) {
  const engine::ExpectedTraces traces(crowdTraces);
  // IsCutOff has no branch below: the game is killed while the revive window is still open.
  enum class Choice { StartsOver, Declines, IsCutOff };
  for (const Choice choice : {Choice::StartsOver, Choice::Declines, Choice::IsCutOff}) {
    // A failure prints the number of the choice: 0 starts over, 1 declines, 2 is cut off.
    SCOPED_TRACE(static_cast<int>(choice));
    const engine::TemporaryFolder folder;
    std::optional<TestClient> client;
    const auto value = [](const char* id) {
      return ExtensionsBase::GetData<DataResource>(ReferenceType::Resources, id)->Value();
    };
    const auto launch = [&] {
      client.emplace(TestSetup{.project = "corvandel", .dataFolder = folder.Path()});
      RunUntil(*client, "the hub is open", [] {
        return BehaviourBase::UI()->CurrentPage() == Page::Base &&
               !CrowdMatch::Game()->CurrentObjects().empty();
      });
      client->Run(0.3);
    };
    launch();
    const double before = value("resources.money");
    client->driver.Click("Main(Clone)/Start");
    RunUntil(*client, "nine other crowds are there", [] { return CrowdMatch::Game()->GetPlayer(9); });
    client->Run(3.5);  // the shield of the start
    As<TopDownPController>(CrowdMatch::Mine()->Controller())->Death(nullptr);
    client->Run(0.4);
    // While the window waits for an answer, the pay of the lost match stands in a resource of its
    // own and has not been added to the money.
    const double earned = value("resources.money.owed");
    ASSERT_GE(earned, 10);

    if (choice == Choice::StartsOver) {
      client->driver.Click("Revive(Clone)/Window/Go");
      client->Run(1);
      EXPECT_EQ(value("resources.money"), before + earned);
    } else if (choice == Choice::Declines) {
      client->driver.Click("Revive(Clone)/Window/Close");
      // The way over the result page is longer: first the amount is counted up, then the reward
      // has to be taken and the coins have to land.
      client->Run(4);
      client->driver.Click("Rewards/Single");
      client->Run(6);
      EXPECT_EQ(value("resources.money"), before + earned);
    }
    client->Kill();
    client.reset();
    launch();
    // For the player who was cut off, the restart is what pays the debt. For the other two it
    // shows that a debt already settled is not paid again.
    EXPECT_EQ(value("resources.money"), before + earned);
  }
}

TEST_F(CorvandelTest, CanBeLeftWhileANoticeIsShown) {
  client.driver.Click("Main(Clone)/Start");
  RunUntil(client, "the first match is explained", [] { return CurrentPage() == Page::TimeInformer; });
  client.driver.Click("Battle(Clone)/Leave");
  client.Run(0.4);
  EXPECT_EQ(CurrentPage(), Page::ApplyExit);

  // Now the other way round: a notice arrives while the question is open. Escape must not lose the
  // question, though by itself it would close one.
  ExtensionsBase::Reaction(StaticType::UI, Message::RequestPage, {Page::TimeInformer, std::string("60"), 2});
  client.Run(0.2);
  client.driver.Press(engine::Key::Escape);
  client.Run(0.4);
  EXPECT_EQ(CurrentPage(), Page::ApplyExit);
}

TEST_F(CorvandelTest, ClosesAQuestionWithTheKeyThatOpensIt) {
  // Returns the page that is open once the key has taken effect. The third press shows that
  // closing leaves the key able to open the menu again.
  const auto press = [&] {
    client.driver.Press(engine::Key::Escape);
    client.Run(0.4);
    return CurrentPage();
  };
  EXPECT_EQ(press(), Page::ExitMenu);
  EXPECT_EQ(press(), Page::Base);
  EXPECT_EQ(press(), Page::ExitMenu);
}

TEST_F(CorvandelTest, SellsUpgradesForMoneyAndElseForAnAdvert) {
  auto* money = ExtensionsBase::GetData<DataResource>(ReferenceType::Resources, "resources.money");
  auto* barracks = ExtensionsBase::GetData<DataObjectGrade>(ReferenceType::Entities, "entities.barracks");
  EXPECT_FALSE(client.driver.IsActive("Main(Clone)/Barracks"));
  OpenBarracks();
  // The first upgrade costs 50, so 60 coins leave 10, which is too little for a second one.
  money->Set(60);
  client.driver.Click("Barracks/More/Upgrade");
  client.Run(0.2);
  client.driver.Click("Barracks/More/Upgrade");  // a double tap, which must not take the advert too
  client.Run(0.6);
  EXPECT_EQ(barracks->Grade(), 1);
  EXPECT_EQ(money->Value(), 10);
  // The label counts from one and the grade from zero, so grade 1 reads as level 2.
  EXPECT_EQ(client.driver.Text("Barracks/Level/Number"), "2");
  EXPECT_EQ(client.driver.Text("Barracks/More/Text"), "One more person\nevery 12 sec");

  // With only 10 coins left the advert pays for this one: the grade rises and the money stays.
  client.driver.Click("Barracks/More/Upgrade");
  client.Run(0.6);
  EXPECT_EQ(barracks->Grade(), 2);
  EXPECT_EQ(money->Value(), 10);

  // The next advert takes half an hour, which the button counts down.
  EXPECT_TRUE(client.driver.IsActive("Barracks/More/Upgrade/Video/Lock"));
  // In the 0.6 s since the purchase the countdown may or may not have passed its first second, so
  // 30:00 and 29:50 to 29:59 are both accepted.
  EXPECT_THAT(client.driver.Text("Barracks/More/Upgrade/Video/Text"),
              testing::AnyOf("Free in\n30:00", testing::StartsWith("Free in\n29:5")));
  client.Picture("corvandel-upgrade-waits");
  client.driver.Click("Barracks/More/Upgrade");
  client.Run(0.6);
  EXPECT_EQ(barracks->Grade(), 2);
  EXPECT_EQ(client.driver.Text("Header(Clone)/Message"), "Too few coins. Each match brings some");
  // Half an hour is 1800 s; one second more puts the wait surely behind.
  ExtensionsBase::GetData<DataResource>(ReferenceType::Resources, "resources.time.adverts")->Increment(-1801);
  client.Run(1.1);
  EXPECT_FALSE(client.driver.IsActive("Barracks/More/Upgrade/Video/Lock"));
  EXPECT_EQ(client.driver.Text("Barracks/More/Upgrade/Video/Text"), "Upgrade");
  IStatic* adverts = StaticContainer::Get(StaticType::AdsManager);
  // Without an advert service the button must be locked, with it open. The order matters: the last
  // round puts the service back, which the purchase below needs.
  for (const bool hasAdverts : {false, true}) {
    StaticContainer::Set(StaticType::AdsManager, hasAdverts ? adverts : nullptr);
    client.Run(1.1);
    EXPECT_NE(client.driver.IsActive("Barracks/More/Upgrade/Video/Lock"), hasAdverts);
  }
  client.driver.Click("Barracks/More/Upgrade");
  client.Run(0.6);
  EXPECT_EQ(barracks->Grade(), 3);
}

TEST_F(CorvandelTest, FasterTowersServeOnlyTheirBuyer) {
  ExtensionsBase::GetData<DataObjectGrade>(ReferenceType::Entities, "entities.barracks")->SetGrade(19);
  client.driver.Click("Main(Clone)/Start");
  RunUntil(client, "nine other crowds are there", [] { return CrowdMatch::Game()->GetPlayer(9); });
  const auto towers = client.scenes.All<TeamAISpawner>();
  ASSERT_GE(towers.size(), 2u);
  // The first element is written as a tuple to give the list its type; the second takes it over.
  // The upgraded player, team 0, gets people every 3 s, rival team 8 still every 12.6 s.
  for (const auto& [tower, team, seconds] : {std::tuple(towers[0], 0, 3.0f), {towers[1], 8, 12.6f}}) {
    tower->neutralCapture = tower->enemyCapture = 0;
    const engine::Vector3 ring = tower->transform->Position() + engine::Vector3{6, 0, 0};
    RunUntil(client, "the tower is taken", [&] {
      // The place is set at each check, since a crowd that moves on would leave the ring before
      // the tower is taken.
      As<PlayerCrowd>(CrowdMatch::Game()->GetPlayer(team))->transform->SetPosition(ring);
      return tower->Team() == team;
    });
    EXPECT_NEAR(tower->timerSpawn->max, seconds, 1e-4f);
  }
}

TEST_F(CorvandelTest, TheDuskHasAnotherColourEachTime) {
  std::vector<engine::Color> seen;
  // Stops at the third new colour and gives up after twelve rounds. A colour seen before is
  // skipped, so the size of the list counts different ones.
  for (int32_t round = 0; round < 12 && seen.size() < 3; round++) {
    ExtensionsBase::Reaction(StaticType::UI, Message::ToHangar);
    RunUntil(client, "the crowd stands in the hub",
             [] { return !CrowdMatch::Game()->CurrentObjects().empty(); });
    client.Run(0.5);
    const auto* air = engine::Atmosphere::Current();
    // The horizon of the sky must have the colour of the fog, or an edge would show where the two
    // meet.
    EXPECT_EQ(air->sky->sky.horizon, air->fogColor);
    if (std::ranges::find(seen, air->fogColor) != seen.end()) continue;
    seen.push_back(air->fogColor);
    client.Picture("corvandel-dusk-" + std::to_string(seen.size()));
  }
  EXPECT_EQ(seen.size(), 3u);
}

TEST_F(CorvandelTest, NamesTheLevelToWhichTheBarLeadsOrTheLastOne) {
  auto* stars = ExtensionsBase::GetData<DataResource>(ReferenceType::Resources, "resources.experience");
  // 18500 stars are still on the way to level 20; at 22000 there is no further level, so the
  // caption names the one reached.
  for (const auto& [number, text] : {std::pair{18500, "To level 20"}, {22000, "Level 20"}}) {
    stars->Set(number);
    client.Run(1);
    ExtensionsBase::Reaction(StaticType::UI, Message::TranslateAll);  // the menu is written anew
    EXPECT_EQ(client.driver.Text("Main(Clone)/Player/Experience/Caption"), text);
  }
}

TEST_F(CorvandelTest, NamesTheNextLevelAlsoWhereTheFirstIsZero) {
  // Moves each level down by one. With a first level of 0 the next is 1, where a caption that
  // merely counts ranks would say 2.
  for (ReferenceRank* rank : ExtensionsBase::GetRefs<ReferenceRanks>(ReferenceType::Ranks)->items)
    rank->level--;
  ExtensionsBase::Reaction(StaticType::UI, Message::TranslateAll);
  EXPECT_EQ(client.driver.Text("Main(Clone)/Player/Experience/Caption"), "To level 1");
}

TEST_F(CorvandelTest, ShortensANameThatNobodyChose) {
  ExtensionsBase::GetData<DataString>(ReferenceType::Strings, "strings.login")
      ->Set("Player_1798410174.3054984");
  // Only the last three digits remain after the prefix: 3054984 becomes 984.
  EXPECT_EQ(client.driver.Text("Main(Clone)/Player/Name"), "Player_984");
}

TEST_F(CorvandelTest, SpeaksTheNewLanguageAtOnce) {
  OpenBarracks();
  const auto texts = [&] {
    return std::vector{client.driver.Text("Main(Clone)/Player/Experience/Caption"),
                       client.driver.Text("Barracks/More/Text"), client.driver.Text("Crowd/More/Text")};
  };
  const auto english = texts();
  ExtensionMethods::Localization()->SetSystemLanguage(DeviceLanguage::Russian);
  // No frame runs between the change and this reading, so the labels must be rewritten within the
  // call itself.
  const auto russian = texts();
  for (size_t i = 0; i < english.size(); i++) EXPECT_NE(russian[i], english[i]);
}

}  // namespace
}  // namespace Morvik
