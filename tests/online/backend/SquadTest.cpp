/*
 * Plays invites, friendships, squads and presence through two game clients that share one backend
 * store. Both are started with their periodic requests switched off, so a client learns what the
 * other has done only when a test sends a period or another request for it. Calls are made under
 * the scope of one client, and a frame of its driver brings the answer. A test changes something
 * through one player and then looks at the other's client, or straight into the store with
 * OnServer.
 */
#include "engine/outside/backend/store/Friendships.h"
#include "engine/outside/backend/store/FunctionCall.h"
#include "engine/outside/backend/store/Groups.h"
#include "engine/outside/backend/store/PlayerData.h"
#include "online/backend/BackendJson.h"
#include "online/backend/PlayFabRunScriptRequest.h"
#include "online/backend/data/PlayFabPeriodicRequest.h"
#include "online/backend/data/PlayfabGetUserInfoRequest.h"
#include "online/friends/FriendsActionType.h"
#include "online/friends/IInvite.h"
#include "online/friends/requests/PlayFabGetGroupRequest.h"
#include "online/friends/requests/PlayFabGetSquadInfoRequest.h"
#include "tests/online/backend/OnlineRecords.h"
#include "ui/windows/MessageBoxParams.h"

namespace Morvik::OnlineRecords {
namespace {

// Anna is the current client. The periods are sent by hand.
class TwoPlayers : public testing::Test {
 protected:
  TwoPlayers() {
    // Periods go off before StartUp, because a start that goes on with periods would make the
    // counted calls and invites depend on time.
    for (BackendClient* client : {&ben, &anna}) {
      client->Server()->SetSendPeriodic(false);
      client->StartUp();
    }
  }
  // None when the function has failed.
  static Ref<Dictionary> Function(BackendClient& client, const std::string& name, Dictionary arguments = {}) {
    // Makes this client the current one until the answer is in, so that Ben can call although Anna
    // is otherwise current.
    engine::Client::Scope scope(client);
    Ref<Dictionary> answer;
    // The handler writes to a local by reference, which works because the frame below brings the
    // answer before the method returns.
    const engine::Event<bool, Dictionary*> onAnswer(client.Server(),
                                                    [&](bool, Dictionary* data) { answer = data; });
    New<PlayFabRunScriptRequest>(name, onAnswer, New<Dictionary>(std::move(arguments)))->Do();
    client.driver.Frame();
    return answer;
  }
  static void Period(BackendClient& client) {
    engine::Client::Scope scope(client);
    const Ref<PlayFabPeriodicRequest> request = New<PlayFabPeriodicRequest>();
    request->Do();
    client.driver.Frame();
    EXPECT_FALSE(request->InProcess);
  }
  // Asks the server function itself, so it counts what the backend offers and not what Ben's
  // client has stored.
  int32_t InvitesOfBen() { return BackendJson::Inner(Function(ben, "Periodic"), "Invites")->Count(); }
  bool BenAccepts(const std::string& type) {
    // The answer is turned into a bool: none, after a failed function, becomes false.
    return Function(ben, "InviteAccept", {{"Type", type}, {"UserId", anna.PlayerId()}});
  }
  // The message goes to the current client, so this must not be called inside a scope of Ben's.
  void InviteBen() {
    Tell(Message::FriendsAction, {FriendsActionType::GroupAdd, ben.PlayerId()});
    anna.Run(0.1);
  }
  // Ben accepts on the server alone, so each client needs a period before it knows the squad.
  void FormSquad() {
    InviteBen();
    ASSERT_TRUE(BenAccepts("Squad"));
    Period(anna);
    Period(ben);
  }
  // Carries out an action that asks first. Earlier calls are taken away at the start, so the empty
  // list proves that nothing is sent before the alert's first button is clicked.
  void AnnaConfirms(const Params& action) {
    MessageRecorder messages(StaticType::UI);
    anna.TakeCalls();
    Tell(Message::FriendsAction, action);
    EXPECT_THAT(anna.TakeCalls(), IsEmpty());
    messages.Last(Message::Alert).Get<MessageBoxParams>()->Buttons()[0]->OnClick()();
    anna.driver.Frame();
  }
  // How Anna sees Ben, who was active so many seconds ago.
  PlayerNetworkState Presence(double secondsAgo, const std::string& info) {
    // Ben is the caller who writes, and the data are public because Anna reads them.
    ben.OnServer([&](engine::store::Transaction& call) {
      using engine::store::PlayerData;
      PlayerData::Write(call, call.caller, "Info", info, engine::DataPermission::Public);
      PlayerData::Write(call, call.caller, "lastActive", engine::ToText(anna.clock.Utc() - secondsAgo),
                        engine::DataPermission::Public);
    });
    const Ref<TestPlayer> seen = New<TestPlayer>(ben.PlayerId(), "Ben");
    New<PlayfabGetUserInfoRequest>(seen)->Do();
    anna.driver.Frame();
    return seen->NetworkState();
  }

  // Stays above the clients: members are initialised in the order of their declaration, and both
  // clients take this pointer.
  std::shared_ptr<engine::BackendStore> store = std::make_shared<engine::BackendStore>();
  BackendClient ben{{.store = store, .device = "ben"}};
  BackendClient anna{{.store = store, .device = "anna"}};
};

TEST_F(TwoPlayers, PresenceGoesByTheLastActivity) {
  using enum PlayerNetworkState;
  const std::string inMenu = R"({"state": "InMenu"})", inGame = R"({"state": "InGame"})";
  // The limit depends on the state: 300 seconds are too long in the menu but not in a game, where
  // 1000 are.
  EXPECT_EQ(Presence(30, inMenu), InMenu);
  EXPECT_EQ(Presence(300, inMenu), Offline);
  EXPECT_EQ(Presence(300, inGame), InGame);
  EXPECT_EQ(Presence(1000, inGame), Offline);
  ExpectedError deep("This is no JSON"), number("holds no object");
  // Info that can't be read counts as the menu, so the shorter limit holds for it: 30 seconds give
  // InMenu, 300 give Offline. The million brackets must end in an error and not in endless
  // recursion.
  EXPECT_EQ(Presence(30, std::string(1'000'000, '[')), InMenu);
  EXPECT_EQ(Presence(300, "5"), Offline);

  FormSquad();
  // The squad takes the place of InMenu only; a game and a long silence still come first.
  EXPECT_EQ(Presence(30, inMenu), InSquad);
  EXPECT_EQ(Presence(30, inGame), InGame);
  EXPECT_EQ(Presence(300, inMenu), Offline);
}

TEST_F(TwoPlayers, AClockThatIsAnHourAheadHidesNobody) {
  // The server is now 3600 seconds behind Anna, and her period lets her client notice. An activity
  // 3630 seconds ago by her clock is then 30 seconds old for the server.
  store->SetTime(anna.clock.Utc() - 3600);
  Period(anna);
  const std::string inMenu = R"({"state": "InMenu"})";
  EXPECT_EQ(Presence(3600 + 30, inMenu), PlayerNetworkState::InMenu);
  EXPECT_EQ(Presence(3600 + 300, inMenu), PlayerNetworkState::Offline);
}

TEST_F(TwoPlayers, AChangeOfStateIsPublished) {
  {
    engine::Client::Scope scope(ben);
    ben.Me()->SetNetworkState(PlayerNetworkState::InGame);
  }
  const Ref<TestPlayer> seen = New<TestPlayer>(ben.PlayerId(), "Ben");
  New<PlayfabGetUserInfoRequest>(seen)->Do();
  // Only Anna's driver gets a frame, so Ben's state has to be in the store without one of his own.
  anna.driver.Frame();
  EXPECT_EQ(seen->NetworkState(), PlayerNetworkState::InGame);
}

TEST_F(TwoPlayers, AnInviteComesUntilItIsAnsweredAndOnlyThenMakesFriends) {
  // Two refusals are expected: the acceptance before there is an invite, and the one that names
  // Squad while the invite is for Friend.
  ExpectedError uninvited("There is no such invite", 2);
  EXPECT_FALSE(BenAccepts("Friend"));
  const Dictionary invite{{"UserId", ben.PlayerId()}, {"Type", "Friend"}};
  Function(anna, "InviteRequest", invite);
  EXPECT_EQ(InvitesOfBen(), 1);
  // Asked twice, because delivering an invite must not use it up.
  EXPECT_EQ(InvitesOfBen(), 1);
  EXPECT_FALSE(BenAccepts("Squad"));
  Function(ben, "InviteReject", {{"Type", "Friend"}, {"UserId", anna.PlayerId()}});
  EXPECT_EQ(InvitesOfBen(), 0);

  Function(anna, "InviteRequest", invite);
  EXPECT_TRUE(BenAccepts("Friend"));
  EXPECT_EQ(InvitesOfBen(), 0);
  anna.OnServer([&](engine::store::Transaction& call) {
    EXPECT_TRUE(engine::store::Friendships::Has(call, anna.PlayerId(), ben.PlayerId()));
    EXPECT_TRUE(engine::store::Friendships::Has(call, ben.PlayerId(), anna.PlayerId()));
  });
}

TEST_F(TwoPlayers, AnInviteFoundsTheSquadAndMarksTheFriendForAWhile) {
  const Ref<TestPlayer> invited = New<TestPlayer>(ben.PlayerId(), "Ben");
  anna.Me()->Friends().set(ben.PlayerId(), invited);
  InviteBen();
  Period(anna);
  // A squad bears the id of the player who founds it, and exists before anybody has accepted.
  EXPECT_EQ(anna.Me()->Group()->Id(), anna.PlayerId());
  EXPECT_TRUE(invited->Invited());
  anna.Skip(31);
  EXPECT_FALSE(invited->Invited());

  AnnaConfirms({FriendsActionType::GroupLeave});
  // Ben never joined, yet his next period has to name the squad, so that his client can drop the
  // invite.
  EXPECT_THAT(BackendJson::Texts(Function(ben, "Periodic"), "KeysToRemove"), ElementsAre(anna.PlayerId()));
  EXPECT_EQ(InvitesOfBen(), 0);
}

TEST_F(TwoPlayers, TheSquadIsOverWhenItsLeaderLeaves) {
  FormSquad();
  EXPECT_TRUE(anna.Me()->Group()->Players().contains(ben.PlayerId()));
  // Players holds the others only, so a squad of two counts one on either side.
  EXPECT_EQ(anna.Me()->Group()->Players().size(), 1u);
  EXPECT_EQ(ben.Me()->Group()->Id(), anna.PlayerId());

  AnnaConfirms({FriendsActionType::GroupLeave});
  EXPECT_EQ(anna.Me()->Group()->Id(), "");
  ben.OnServer([&](engine::store::Transaction& call) {
    // The group still lists Ben, while his own squadId is gone already. As Anna's next squad gets
    // the same id, such a leftover must not bring him into it.
    EXPECT_THAT(engine::store::Groups::Members(call, anna.PlayerId()), ElementsAre(ben.PlayerId()));
    EXPECT_TRUE(engine::store::PlayerData::Read(call, call.caller, {"squadId"}).empty());
  });
  // Her next squad doesn't have him in it.
  InviteBen();
  Period(ben);
  EXPECT_EQ(ben.Me()->Group()->Id(), "");
}

TEST_F(TwoPlayers, WhoLosesHisSquadOrFindsItFullIsTold) {
  const auto expectWarning = [&](const std::string& title, const auto& happens) {
    engine::Client::Scope scope(ben);
    MessageRecorder messages(StaticType::UI);
    happens();
    ben.driver.Frame();
    ASSERT_EQ(messages.Count(Message::ShowWarning), 1) << title;
    EXPECT_EQ(messages.Last(Message::ShowWarning).Get<MessageBoxParams>()->Title(), title);
    EXPECT_EQ(ben.Me()->Group()->Id(), "");
    EXPECT_TRUE(ben.Me()->Group()->Players().empty());
  };
  FormSquad();
  AnnaConfirms({FriendsActionType::GroupLeave});
  // Ben has had no period since Anna left, so his client still believes in the squad until this
  // request.
  expectWarning("message.squad.over.title", [] { New<PlayFabGetSquadInfoRequest>()->Do(); });

  InviteBen();
  anna.OnServer([&](engine::store::Transaction& call) {
    // The three are put straight into the store, and beside Anna they leave no place for Ben.
    for (const char* other : {"C", "D", "E"}) engine::store::Groups::Add(call, anna.PlayerId(), other);
  });
  // Brings the invite to Ben's client; without it there would be no first element to accept.
  Period(ben);
  expectWarning("message.squad.full.title", [&] { (*ben.Me()->Invites().begin()).second->Accept(); });
  anna.OnServer([&](engine::store::Transaction& call) {
    EXPECT_FALSE(engine::store::Groups::Has(call, anna.PlayerId(), ben.PlayerId()));
  });
}

TEST_F(TwoPlayers, AFriendInTheSquadIsOnePlayer) {
  Tell(Message::FriendsAction, {FriendsActionType::PlayerAddFriendRequest, ben.PlayerId()});
  anna.Run(0.1);
  FormSquad();
  ASSERT_TRUE(anna.Me()->Group()->Players().contains(ben.PlayerId()));
  // Both maps have to hold the same object, or the friend and the squad member could show
  // different states.
  EXPECT_EQ(anna.Me()->Group()->Players()[ben.PlayerId()], anna.Me()->Friends()[ben.PlayerId()]);
}

TEST_F(TwoPlayers, TheGroupRequestSucceedsAndChangesNothing) {
  FormSquad();
  const Ref<PlayFabGetGroupRequest> request = New<PlayFabGetGroupRequest>();
  request->Do();
  EXPECT_TRUE(request->InProcess);
  anna.driver.Frame();
  EXPECT_FALSE(request->InProcess || request->IsError);
  EXPECT_EQ(anna.TakeCalls("GetMembership").size(), 1u);
  EXPECT_EQ(anna.Me()->Group()->Players().size(), 1u);
}

TEST_F(TwoPlayers, OnlyTheLeaderRemovesAMember) {
  FormSquad();
  // The server itself refuses Ben, whatever his client would allow.
  ExpectedError refused("Only the leader");
  Function(ben, "RemoveFromGroup", {{"UserId", anna.PlayerId()}, {"squad", anna.PlayerId()}});
  AnnaConfirms({FriendsActionType::GroupRemoveRequest, ben.PlayerId()});
  Period(anna);
  Period(ben);
  EXPECT_TRUE(anna.Me()->Group()->Players().empty());
  // Anna keeps her squad when its last other member has gone.
  EXPECT_EQ(anna.Me()->Group()->Id(), anna.PlayerId());
  EXPECT_EQ(ben.Me()->Group()->Id(), "");
}

TEST_F(TwoPlayers, APeriodTakesWhatItCanReadOfAnyAnswer) {
  // Each row holds the answer, the squad's id, the members' ids in a row and the number of log
  // lines. State carries over between rows: B stays from the first, C goes and A is added behind,
  // hence BA. Unreadable members leave the list as it was, and each unreadable part costs one
  // line.
  const std::tuple<std::string, std::string, std::string, size_t> cases[] = {
      {R"({"squad": "B", "Group": {"Members": ["B", "C"]}})", "B", "BC", 0},
      {R"({"squad": "B", "Group": {"Members": ["A", 5, "", {}, "B"]}})", "B", "BA", 1},
      {"[5]", "B", "BA", 1},
      {R"({"squad": "B", "Group": {"Members": 5}, "KeysToRemove": {}, "Invites": [1]})", "B", "BA", 3},
      {R"({"squad": [], "Group": "x", "KeysToRemove": [[]], "Invites": {"a": 1}})", "", "BA", 4}};
  for (const auto& [answer, squad, members, lines] : cases) {
    anna.Backend().AddFunction("Periodic", [answer](engine::store::FunctionCall&) { return answer; });
    const engine::LogRecorder log;
    Period(anna);
    EXPECT_EQ(log.Lines().size(), lines) << answer;
    std::string ids;
    for (const auto& [id, player] : anna.Me()->Group()->Players()) ids += id;
    EXPECT_EQ(ids, members) << answer;
    EXPECT_EQ(anna.Me()->Group()->Id(), squad) << answer;
  }
}

}  // namespace
}  // namespace Morvik::OnlineRecords
