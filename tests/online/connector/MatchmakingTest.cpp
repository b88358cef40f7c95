/*
 * Puts several online clients on one simulated carrier and lets time pass to see which room a
 * player ends up in. A test adds clients, scripts the maps that Bob will draw, connects him and
 * runs to just before and just after the moment when a search should end. Connect with a squad
 * name leads to that squad's room, and without one to a search among strangers. Draws, battles and
 * team are set before Connect, since they steer the search that it starts.
 */
#include "core/services/ExtensionsBase.h"
#include "economy/tutorials/ITutorial.h"
#include "engine/objects/NotImplemented.h"
#include "engine/objects/Text.h"
#include "media/colors/IColorScheme.h"
#include "online/connector/ConnectorFake.h"
#include "tests/online/OnlineClient.h"
#include "tests/support/ExpectedError.h"
#include "tests/support/MessageRecorder.h"
#include "ui/windows/MessageBoxParams.h"

namespace Morvik::test {
namespace {

using engine::ExpectedError;
using engine::LogRecorder;
using engine::RoomService;
using testing::ElementsAre;

// Registers under the Tutorial key and reports itself incomplete, which is what the search has to
// notice. The return type carries its namespace because the method hides the type of the same name
// inside the class.
class UnfinishedTutorial : public StaticBehaviour, public virtual ITutorial {
 public:
  Morvik::StaticType StaticType() override { return StaticType::Tutorial; }
  bool IsComplete() override { return false; }
  void AddTutorialItem(IItemTutorial*) override {}
  void RemoveTutorialItem(IItemTutorial*) override {}
  IItemTutorial* GetTutorialItem(const std::string&) override { return nullptr; }
};

class Matchmaking : public OnlineTest {
 protected:
  // Only for a client that is in a room, so the tests assert Room() first.
  static std::string MapOf(OnlineClient& client) {
    return client.Room()->properties->Get<std::string>("mapId");
  }
  // The scope makes this client the current one for the call and ends with the function.
  static void Leave(OnlineClient& client) {
    engine::Client::Scope scope(client);
    client.connector->Disconnect();
  }
};

TEST_F(Matchmaking, SixSearchesEndInAnOwnRoomOnTheMapDrawnLast) {
  Join("Anna");
  OnlineClient& bob = Add("Bob");
  // Draws are taken from the front, one for each search. Six searches use up the six B's, and the
  // A behind them shows a draw too many: if the own room drew again, it would lie on A and not on
  // B.
  bob.maps->draws = {"B", "B", "B", "B", "B", "B", "A"};
  LogRecorder log;
  bob.Connect();
  Run(0.2);
  // Search n is logged by second 5n + 0.2, and at 5n + 5 no further one has been logged. The last
  // search waits its five seconds too, so the own room comes only after about 30.
  for (int32_t search = 0; search <= 5; search++) {
    EXPECT_EQ(log.Count(engine::Text::Format("Can't connect: {0}/5", search)), 1);
    Run(4.8);
    EXPECT_EQ(log.Count("Can't connect"), search + 1);
    EXPECT_FALSE(bob.Room());
    Run(0.2);
  }
  ASSERT_TRUE(bob.Room());
  const engine::Room& room = *bob.Room();
  EXPECT_EQ(MapOf(bob), "B");
  EXPECT_EQ(*room.properties->Find("team0"), Value(0));
  EXPECT_EQ(*room.properties->Find("team1"), Value(0));
  EXPECT_EQ(*room.properties->Find("level"), Value(int64_t{7}));
  EXPECT_EQ(room.places, 5);
  EXPECT_TRUE(room.isOpen && room.isVisible && bob.connector->IsMaster() && bob.me->Connected());
  EXPECT_EQ(bob.connector->OnlineCount(), 2);

  // The next match searches anew, from the first search on.
  bob.connector->Disconnect();
  // This time the sixth search draws the A, and it starts after 25 seconds. At 24.9 there is no
  // room yet, at 25.3 Bob is with Anna. A count of searches left over from the first match would
  // bring a room too early.
  bob.maps->draws = {"B", "B", "B", "B", "B", "A"};
  bob.Connect();
  Run(24.9);
  EXPECT_FALSE(bob.Room());
  EXPECT_FALSE(bob.me->Connected());
  Run(0.4);
  EXPECT_EQ(bob.connector->RealPlayersCount(), 2);
}

TEST_F(Matchmaking, AnEmptyLobbyGivesARoomAtOnceOnOneOfTheBattleMaps) {
  OnlineClient& anna = Add("Anna");
  EXPECT_EQ(anna.connector->AppID(), "morvik") << "the login needs it before";
  EXPECT_EQ(anna.connector->OnlineCount(), 0);
  anna.Connect();
  Run(0.14);
  ASSERT_TRUE(anna.Room());
  EXPECT_THAT(MapOf(anna), testing::AnyOf("A", "B"));
}

TEST_F(Matchmaking, NewPlayersAndHuntersMakeRoomsOfTheirOwn) {
  Join("Anna");
  OnlineClient& bob = Add("Bob");
  bob.maps->draws = {"A"};
  // One battle gives a closed room of his own, two give an open one, and with three Bob joins
  // Anna. On team 1 he opens his own room even then. An unfinished tutorial closes the room again,
  // however many battles he has.
  const struct {
    int64_t battles;
    int32_t team;
    bool isTutored, isOwn, isOpen;
  } cases[] = {{1, 0, true, true, false},
               {2, 0, true, true, true},
               {3, 0, true, false, true},
               {3, 1, true, true, true},
               {9, 0, false, true, false}};
  for (const auto& each : cases) {
    SCOPED_TRACE(&each - cases);
    bob.SetBattles(each.battles);
    bob.me->team = each.team;
    // The tutorial stays in the scene once it is created, so the case that needs it has to be the
    // last.
    if (!each.isTutored) engine::SceneObject::Create("Tutorial")->Add<UnfinishedTutorial>();
    bob.Connect();
    Settle();
    ASSERT_TRUE(bob.Room());
    EXPECT_EQ(bob.connector->IsMaster(), each.isOwn);
    EXPECT_EQ(bob.Room()->isOpen, each.isOpen);
    bob.connector->Disconnect();
  }
}

TEST_F(Matchmaking, RoomsThatAreFullClosedOrBrokenAreSkipped) {
  RoomService& host = Join("Anna").Of<RoomService>();
  OnlineClient& bob = Add("Bob");
  bob.maps->draws = {"A"};
  // With 4 in team0 the room is full, with 3 it still takes Bob. Full and closed rooms are passed
  // over silently, whereas a value of the wrong type or a null leaves one line in the log.
  const struct {
    Value team0, mapId;
    bool isOpen, isJoined;
    int32_t lines;
  } cases[] = {{4, "A", true, false, 0}, {0, "A", false, false, 0},    {"none", "A", true, false, 1},
               {0, 5, true, false, 1},   {0, nullptr, true, false, 1}, {3, "A", true, true, 0}};
  for (const auto& each : cases) {
    SCOPED_TRACE(&each - cases);
    LogRecorder log;
    host.SetRoomProperties({{"team0", each.team0}, {"mapId", each.mapId}});
    host.SetRoomOpen(each.isOpen);
    bob.Connect();
    // 5.4 seconds leave time for a second search, and the broken room must still be logged just
    // once.
    Run(each.lines ? 5.4 : 0.2);
    EXPECT_EQ(bob.Room() != nullptr, each.isJoined);
    EXPECT_EQ(log.Count("is skipped"), each.lines);
    EXPECT_EQ(bob.log.Escaped(), 0);
    bob.connector->Disconnect();
  }
}

TEST_F(Matchmaking, AFailedJoinGivesAnOwnRoomWithoutAWarning) {
  carrier.delay = 0.1;
  OnlineClient& anna = Join("Anna");
  OnlineClient& bob = Add("Bob");
  bob.maps->draws = {"A"};
  MessageRecorder messages(StaticType::UI);
  bob.Connect();
  Run(0.74);  // the list with her room is on its way
  Leave(anna);
  // Bob receives a list with a room that is gone by now, so his join fails. The expectation must
  // be in place before Settle, during which the error comes up.
  ExpectedError error("There is no such room");
  Settle();
  EXPECT_TRUE(bob.connector->IsMaster());
  EXPECT_EQ(messages.Count(Message::ShowWarning), 0);
}

TEST_F(Matchmaking, ASquadMeetsInTheHiddenRoomOfItsLeader) {
  OnlineClient& leader = Add("A");
  // A lone beginner would get a closed room, but the leader's inexperience must not keep the squad
  // out.
  leader.SetBattles(0);
  OnlineClient& bob = Add("Bob");
  bob.me->leads = false;
  bob.Connect("A");
  {
    // Bob is there before his leader and keeps trying: three attempts fail within 3.5 seconds, and
    // a later one succeeds once the room exists.
    ExpectedError error("There is no such room", 3);
    Run(3.5);
  }
  leader.Connect("A");
  Run(1);
  ASSERT_TRUE(bob.Room());
  EXPECT_EQ(bob.Room()->name, "A");
  EXPECT_FALSE(bob.Room()->isVisible);
  EXPECT_EQ(bob.Room()->master->nickname, "A");
}

TEST_F(Matchmaking, WhoGivesUpOnHisSquadSearchesLikeAnybodyElse) {
  OnlineClient& stranger = Join("Stranger");
  OnlineClient& leader = Add("A");
  OnlineClient& bob = Add("Bob");
  bob.me->leads = false;
  bob.Connect("A");
  Run(0.5);
  bob.connector->Disconnect();
  leader.Connect("A");
  // The first draw finds nobody, the second finds the stranger after five seconds. If Bob still
  // remembered his squad, he would be in the leader's room before second 4.9.
  bob.maps->draws = {"B", "A"};
  bob.Connect();
  Run(4.9);
  EXPECT_FALSE(bob.Room());
  Run(0.5);
  ASSERT_TRUE(bob.Room());
  EXPECT_EQ(bob.Room()->name, stranger.Room()->name);
}

TEST_F(Matchmaking, FailuresShowAWarningThatLeadsToTheHub) {
  Add("A").Connect("A");
  OnlineClient& bob = Add("Bob");
  MessageRecorder messages(StaticType::UI);
  // Checks the one warning shown so far, then presses its only button. The recorder is cleared
  // before the click, so the texts compared are those the click sends, and again after it, so the
  // next case starts from zero. A failed ASSERT leaves just this lambda, not the test.
  const auto expectWarning = [&](const std::string& title, const std::string& detail, int32_t errors) {
    ASSERT_EQ(messages.Count(Message::ShowWarning), 1);
    const Ref<MessageBoxParams> box = messages.Last(Message::ShowWarning).Get<MessageBoxParams>();
    EXPECT_EQ(box->title, title);
    EXPECT_THAT(box->message, testing::Not(testing::HasSubstr(detail)))
        << "players can't do anything with it";
    ASSERT_EQ(box->buttons.size(), 1u);
    EXPECT_EQ(box->buttons[0]->text, "caption_exit");
    EXPECT_EQ(box->buttons[0]->colorBG, BehaviourBase::ColorScheme()->Negative());
    messages.Clear();
    ExpectedError error("!!!!", errors);
    box->buttons[0]->onClick();
    EXPECT_THAT(messages.Texts(), ElementsAre("ToHangar Base", "GamePhase Result"));
    messages.Clear();
  };

  // Room A exists already, and Bob, who leads here, tries to create it a second time.
  bob.Connect("A");
  Settle();
  expectWarning("message.creation.failed.title", "exists already", 0);

  bob.me->SetReady(true);
  bob.connector->Disconnect();
  Settle();
  EXPECT_EQ(messages.Count(Message::ShowWarning), 0) << "his own wish";
  EXPECT_FALSE(bob.me->Ready());

  carrier.server.check = [](auto&&...) { return std::nullopt; };
  bob.Connect();
  Settle();
  expectWarning("message.disconnect.title", "AuthenticationFailed", 1);

  bob.Of<RoomService>().dial = nullptr;
  // No time passes after this call: without a dial function the warning has to be there when
  // Connect returns.
  bob.Connect();
  expectWarning("message.disconnect.title", "SOCKET", 1);
}

TEST_F(Matchmaking, TheFakeConnectorNeverTakesThePlaceOfTheRealOne) {
  OnlineClient& anna = Add("Anna");
  IConnector* fake = anna.Make(R"({"ConnectorFake": {}})")->Get<IConnector>();
  // The fake is made second and must not replace the registered connector. Its Connect and
  // Disconnect can be called without effect on the test, while Instantiate throws.
  EXPECT_EQ(ExtensionsBase::Instance<IConnector>(StaticType::Connector), anna.connector.Get());
  fake->Connect("");
  fake->Disconnect();
  EXPECT_THROW(fake->Instantiate<SyncPUN2>("Unit", false, {}), engine::NotImplemented);
  EXPECT_THROW(anna.connector->CheckOnStart(), engine::NotImplemented);
}

}  // namespace
}  // namespace Morvik::test
