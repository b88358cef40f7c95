/*
 * Plays the way from the hub through lobby, loading and countdown into a match, with one to three
 * simulated clients. HuntMatch moves their time on, and static accessors such as HuntMatch::Game()
 * and BehaviourBase::UI() speak for the client that is current. The guard from match.On(client)
 * makes another one current until its scope ends; OnAll and OnEach go through the clients in turn.
 * Some squads are formed by two clients through the backend; elsewhere a mate or leader is only a
 * record made with CreatePlayer, whose state the test sets by hand.
 */
#include <gmock/gmock.h>

#include <algorithm>

#include "combat/quests/IQuest.h"
#include "combat/quests/IQuestDispatcher.h"
#include "core/messages/Message.h"
#include "data/values/DataBool.h"
#include "data/values/DataLong.h"
#include "economy/resources/DataResource.h"
#include "engine/outside/rooms/NetworkView.h"
#include "online/backend/IServer.h"
#include "online/connector/NetEvent.h"
#include "online/friends/FriendsActionType.h"
#include "online/friends/IInvite.h"
#include "online/players/IPlayersGroup.h"
#include "projects/skelvane/data/abilities/DataAbilityBase.h"
#include "projects/skelvane/data/characters/DataInventorySlot.h"
#include "projects/skelvane/data/characters/DataUnitsSkelvane.h"
#include "projects/skelvane/data/profile/DataSceneSkelvane.h"
#include "projects/skelvane/match/PlayerSkelvane.h"
#include "tests/projects/skelvane/HuntMatch.h"
#include "tests/support/ExpectedError.h"
#include "tests/support/MessageRecorder.h"
#include "tests/support/RunUntil.h"
#include "tests/support/ServiceRecorders.h"
#include "ui/pages/IUI.h"
#include "ui/windows/MessageBoxParams.h"
#include "units/bots/IAIDispacther.h"

namespace Morvik {
namespace {

using testing::AllOf;
using testing::ElementsAre;
using testing::Ge;
using testing::Le;

void PressBattle() { BehaviourBase::UI()->Reaction(Message::ToBattle, {}); }

// Of the player and a mate, whom it answers.
IPlayer* LeadSquad() {
  IPlayer* me = HuntMatch::Game()->MyPlayer();
  // No client stands behind this player, so he never enters a room. Whatever he seems to do, such
  // as getting ready, the test does through the returned pointer.
  IPlayer* mate =
      HuntMatch::Game()->CreatePlayer(New<Dictionary>(Dictionary{{"id", "mate"}, {"unit", "units.irons"}}));
  BehaviourBase::Server()->SetSendPeriodic(false);  // the backend knows no such squad
  // Clear takes the id of the squad's leader. With his own id the player leads, and the squad's
  // room will bear that id.
  me->Group()->Clear(me->Id());
  for (IPlayer* member : {me, mate}) me->Group()->AddPlayer(member);
  return mate;
}

// Seconds until the condition holds.
float TimeUntil(HuntMatch& match, const std::function<bool()>& holds) {
  // This is the clock of the client that is current at the call, so whoever means another one
  // needs match.On first.
  const engine::Clock& clock = engine::Client::Current().clock;
  const float start = clock.Now();
  match.RunUntil("the next step has come", holds);
  return clock.Now() - start;
}

TEST(HuntLobby, FillsWithBotsAndLeadsToTheUnit) {
  HuntMatch match({.starts = false});
  const float start = engine::Client::Current().clock.Now();
  ConnectorSkelvanePUN2* connector = HuntMatch::Connector();
  // Both upgrades must have taken effect by the time the unit is created: the 2 given here is 3 in
  // the payload at the end, and the painkiller's grade goes from 1 to 2.
  match.Client(0).Choose("units.mona", 2);
  DataUnitSkelvane* mona = match.Client(0).Character("units.mona");
  DataAbilityBase* painkiller = match.Client(0).Item("items.painkiller");
  mona->Inventory->Slots()[0]->SetItem("items.painkiller");
  painkiller->Grade = 1;
  mona->LevelUpProcess = painkiller->LevelUpProcess = true;  // both upgrades have run out long ago
  MessageRecorder messages(StaticType::UI);
  std::vector<NetEvent> events;
  // Collects from before the button is pressed. The wait for the first event further down starts
  // when the lobby is full, so an event during the filling would make that wait too short and fail
  // the test.
  connector->eventReceived.Add(connector,
                               [&](NetEvent netEvent, const Params&) { events.push_back(netEvent); });

  PressBattle();
  EXPECT_EQ(messages.Last(Message::RequestPage).Get<Page>(), Page::Connection);
  // Four places for survivors and one for the hunter, the same numbers that the room properties
  // team0 and team1 hold once the lobby is full.
  EXPECT_EQ(messages.Last(Message::RequestPage).Get<uint8_t>(0), 4);
  EXPECT_EQ(messages.Last(Message::RequestPage).Get<uint8_t>(1), 1);
  match.RunUntil("the timer runs", [&] { return messages.Count(Message::Timer); });
  EXPECT_NEAR(messages.Last(Message::Timer).Get<float>(), 8, 0.2f);
  EXPECT_NEAR(TimeUntil(match, [&] { return connector->PlayersCount() == 2; }), 8, 0.2f);
  for (int32_t count = 3; count <= 5; count++) {
    // As long as a place is free, the room has to stay open for humans. It is checked before each
    // further bot, and found closed only after the lobby has filled.
    EXPECT_TRUE(connector->CurrentRoom()->isOpen);
    EXPECT_THAT(TimeUntil(match, [&] { return connector->PlayersCount() == count; }),
                AllOf(Ge(0.9), Le(2.1)));
  }
  // The waits above add up to 14.5 seconds at most, 8.2 for the first bot and 2.1 for each of the
  // other three. What remains is for the time until the timer starts.
  EXPECT_LT(engine::Client::Current().clock.Now() - start, 18) << "nobody waits for bots much longer";
  match.Run(0.1);
  EXPECT_EQ(messages.Last(Message::Timer).Get<float>(), 0) << "nobody else comes";
  EXPECT_EQ(messages.Count(Message::Connected), 5);
  std::vector<int32_t> teams;
  for (IPlayer* bot : BehaviourBase::AIDispacther()->Players()) {
    teams.push_back(bot->Team());
    EXPECT_THAT(bot->Name(), testing::StartsWith("(AI)"));
    EXPECT_THAT(bot->Level(), AllOf(Ge(2), Le(4)));
  }
  // The player holds one of the four places in team 0, so three bots complete it and the last one
  // becomes the hunter.
  EXPECT_THAT(teams, ElementsAre(0, 0, 0, 1));

  EXPECT_NEAR(TimeUntil(match, [&] { return !events.empty(); }), 3, 0.1f);
  EXPECT_FALSE(connector->CurrentRoom()->isOpen);
  EXPECT_EQ(connector->GetRoomProperty<int32_t>("team0"), 4);
  EXPECT_EQ(connector->GetRoomProperty<int32_t>("team1"), 1);
  match.RunUntil("the countdown runs", [] { return HuntMatch::CurrentPage() == Page::StartBattle; });
  // Bots count as loaded too, hence five times PlayerLoaded with a single human. The request to
  // load and the final PlayersLoaded concern the whole room and come once.
  EXPECT_EQ(std::ranges::count(events, NetEvent::LoadLevelRequest), 1);
  EXPECT_EQ(std::ranges::count(events, NetEvent::PlayerLoaded), 5);
  EXPECT_EQ(std::ranges::count(events, NetEvent::PlayersLoaded), 1);
  // The page is told to count from 5, and the wait measured next must agree with it.
  EXPECT_EQ(messages.Last(Message::RequestPage).Get<int64_t>(), 5);
  EXPECT_THAT(messages.Last(Message::RequestPage).Get<std::string>(), testing::StartsWith("label_tip_"));

  EXPECT_NEAR(TimeUntil(match, [] { return HuntMatch::CurrentPage() == Page::GameMode; }), 5, 0.1f);
  const Params& payload = match.Unit(0)->object->Get<engine::NetworkView>()->InstantiationData();
  // The entries are read by index below, so a wrong size has to end the test here.
  ASSERT_EQ(payload.size(), 7u);
  EXPECT_EQ(payload[1].Get<std::string>(), "units.mona");
  EXPECT_EQ(payload[2].Get<int64_t>(), 3);
  EXPECT_EQ(payload[3].Get<std::string>(), match.Id(0));
  EXPECT_EQ(payload[5].Get<Dictionary>()->Get<int64_t>("items.painkiller"), 2);
  EXPECT_EQ(HuntMatch::Game()->Mine(), match.Unit(0));
  EXPECT_EQ(HuntMatch::Game()->userStep.GetData<DataLong>()->Value(), 7);
  EXPECT_EQ(HuntMatch::Game()->GetByTeam(0)->size(), 4u);
  EXPECT_EQ(HuntMatch::Game()->GetByTeam(1)->size(), 1u);
}

TEST(HuntLobby, TheFirstBotComesSoonerForBeginnersAndForTheImpatient) {
  HuntMatch match({.starts = false});
  // The tolerance of 0.4 lets the first case take up to 0.8 seconds and keeps the others between
  // 3.6 and 4.4, so the two outcomes can't be mistaken for each other. Without patience the number
  // of battles makes no difference: 2 and 12 both give 4 seconds.
  for (const auto& [battles, isPatient, seconds] :
       {std::tuple{2, true, 0.4}, {2, false, 4.0}, {12, false, 4.0}}) {
    HuntMatch::Game()->battles.GetData<DataLong>()->Set(battles);
    HuntMatch::Game()->connectionLong.GetData<DataBool>()->Set(isPatient);
    PressBattle();
    EXPECT_NEAR(TimeUntil(match, [] { return HuntMatch::Connector()->PlayersCount() == 2; }), seconds, 0.4f);
    // He has to leave before the next round, or the bot from this one would already make two
    // players and the wait would be over at once.
    BehaviourBase::UI()->Reaction(Message::ToHangar, {});
    EXPECT_EQ(HuntMatch::CurrentPage(), Page::Base);
    match.Run(0.1);
  }
}

// The first client and two bots make three survivors, and the second client is the fourth. The
// third has chosen a survivor as well, finds that team full and stays without a room, though the
// hunter's place is still free.
TEST(HuntLobby, ANewcomerHearsOfTheBotsAndAFifthSurvivorStaysOut) {
  HuntMatch match({.characters = {"units.mona", "units.irons", "units.mona"}, .battles = 3, .starts = false});
  // Returns the number of players as the entering client sees it, one second after the press. A
  // client without a room sees 0.
  const auto enter = [&](int32_t client) {
    const auto on = match.On(client);
    PressBattle();
    match.Run(1);
    return HuntMatch::Connector()->PlayersCount();
  };
  HuntMatch::Game()->connectionLong.GetData<DataBool>()->Set(false);
  enter(0);
  {
    const auto on = match.On(0);
    for (int32_t i = 0; i < 2; i++) HuntMatch::AddBot();
  }
  EXPECT_EQ(enter(1), 4);
  {
    const auto on = match.On(1);
    // The first client has added the bots, but the second must know them as bots too and not
    // merely count them as players.
    EXPECT_EQ(BehaviourBase::AIDispacther()->Players().size(), 2u);
  }
  EXPECT_EQ(enter(2), 0);
}

// Two humans, or a human and a bot, take the last place of the survivors at once.
TEST(HuntLobby, TheLastPlaceOfATeamIsGivenOnce) {
  const auto play = [](bool withBot, double botComesAfter) {
    // The delay keeps the clients from learning at once what the others do. Only so can two of
    // them claim the same place, each believing that it is free.
    HuntMatch match(
        {.characters = {"units.mona", "units.irons", "units.mona"}, .delay = 0.2, .starts = false});
    const auto act = [&](int32_t client, const auto& step) {
      const auto on = match.On(client);
      step();
    };
    act(0, PressBattle);
    match.Run(2);
    // With the first client they make three survivors, which leaves exactly one place to fight
    // for.
    for (int32_t i = 0; i < 2; i++) act(0, HuntMatch::AddBot);
    match.Run(2);
    act(1, PressBattle);
    if (!withBot) act(2, PressBattle);
    // With two humans this is 0, as both have just pressed. With a bot it is the head start that
    // client 1 gets before client 0 adds the bot.
    match.Run(botComesAfter);
    if (withBot) act(0, HuntMatch::AddBot);
    const auto on = match.On(1);
    // Even when the bot wins, client 1 must have a room for a moment. The two seconds after it
    // give him time to be sent out again, so that he counts 0 players in the end.
    const float joined = TimeUntil(match, [] { return HuntMatch::Connector()->CurrentRoom(); });
    match.Run(2);
    std::vector<int32_t> sizes, bots;
    match.OnAll([&](int32_t) {
      sizes.push_back(HuntMatch::Connector()->PlayersCount());
      bots.push_back(BehaviourBase::AIDispacther()->CurrentBots());
    });
    // Four players in either case, never five. Against the bot client 1 loses and only client 0 is
    // left in the room with three bots; against client 2 he wins, and both see two bots.
    EXPECT_THAT(sizes, withBot ? ElementsAre(4, 0, 0) : ElementsAre(4, 4, 0));
    EXPECT_THAT(bots, withBot ? ElementsAre(3, 0, 0) : ElementsAre(2, 2, 0));
    return joined;
  };
  // The first run measures how long client 1 takes to get into the room. The second adds the bot
  // 0.1 seconds before that moment, which is less than the network's delay: after 1.5 seconds, for
  // example, it would be 1.4.
  const float joined = play(false, 0);
  play(true, joined - 0.1);
}

TEST(HuntLobby, WhoComesBackTakesHisPlaceFromTheBot) {
  HuntMatch match({.characters = {"units.mona", "units.irons"}, .starts = false});
  match.EnterLobby();
  // Without a guard the second client is current here. It is he who leaves, and his id is looked
  // up below.
  BehaviourBase::UI()->Reaction(Message::ToHangar, {});
  match.Run(0.2);
  {
    const auto on = match.On(0);
    // The bot keeps the id and the name of the one who has left and adds the mark at the end,
    // whereas bots that fill a lobby carry it in front.
    EXPECT_THAT(HuntMatch::Connector()->Players()[match.Id(1)]->Name(), testing::EndsWith("(AI)"));
  }
  PressBattle();
  match.Run(1);
  match.FillLobby();
  match.LoadMap();
  match.Spawn();
  match.OnAll([&](int32_t client) {
    // Had he come back as an additional player beside his bot, there would be five. His unit must
    // also be his own again, and nobody else's.
    EXPECT_EQ(HuntMatch::Game()->GetByTeam(0)->size(), 4u);
    EXPECT_EQ(match.Unit(1)->IsMine(), client == 1);
  });
}

TEST(HuntLobby, ASquadStartsWhenAllAreReadyAndASecondPressTakesThatBack) {
  HuntMatch match({.starts = false});
  IPlayer* me = HuntMatch::Game()->MyPlayer();
  IPlayer* mate = LeadSquad();

  // Each press turns his readiness round. The mate isn't ready in any of the rounds, so the squad
  // stays in the hub however long he waits.
  for (const bool isReady : {true, false, true}) {
    PressBattle();
    match.Run(2.5);
    EXPECT_EQ(me->Ready(), isReady);
    EXPECT_EQ(HuntMatch::CurrentPage(), Page::Base);
  }
  mate->SetReady(true);
  match.RunUntil(
      "the squad has its room", [] { return HuntMatch::Connector()->CurrentRoom(); }, 3);
  match.Run(0.2);
  EXPECT_FALSE(me->Ready());
  // The room bears the leader's id, by which members can find it, and is hidden so that no
  // stranger gets in.
  EXPECT_EQ(HuntMatch::Connector()->CurrentRoom()->name, me->Id());
  EXPECT_FALSE(HuntMatch::Connector()->CurrentRoom()->isVisible);

  // The mate has left again.
  match.RunUntil(
      "a bot joins", [] { return HuntMatch::Connector()->PlayersCount() == 2; }, 55);

  mate->SetReady(true);  // as he tells until the map has loaded
  BehaviourBase::UI()->Reaction(Message::ToHangar, {});
  // Leaving must clear what the mate said for the last room, or the next press would find him
  // ready without his having agreed again.
  EXPECT_FALSE(mate->Ready());
}

// Two devices hear of each other only through the backend, which they ask every few seconds. The first leads.
void FormSquad(HuntMatch& match) {
  {
    const auto on = match.On(0);
    BehaviourBase::UI()->Reaction(Message::FriendsAction, {FriendsActionType::GroupAdd, match.Id(1)});
  }
  // The guard is gone, so these are the invites of the second client, to whom the first has sent
  // one.
  const auto& invites = HuntMatch::Game()->MyPlayer()->Invites();
  match.RunUntil("the invite arrives", [&] { return !invites.empty(); });
  (*invites.begin()).second->Accept();
  match.RunUntil("both know the squad", [&] {
    // The list holds the others without the player himself, so 1 means a squad of two. Later tests
    // rely on this when they take its first entry as the mate.
    return match.OnEach([] { return HuntMatch::Game()->MyPlayer()->Group()->Players().size() == 1; });
  });
}

TEST(HuntLobby, OfTwoWhoWantToHuntTheLeaderDoesAndNobodyLandsAlone) {
  HuntMatch match({.characters = {"units.garik", "units.mona"}, .starts = false});
  // A member may ask for the leader's room before it exists. How often he does depends on the
  // timing, so any number of these errors is accepted.
  const engine::ExpectedError tooEarly("OnJoinRoomFailed", engine::ExpectedError::anyNumber);
  FormSquad(match);
  // Now both have chosen the hunter, of whom a match has just one.
  match.Client(1).Choose("units.garik");
  match.OnAll([](int32_t) { PressBattle(); });
  MessageRecorder messages(StaticType::UI);
  match.Run(12);
  EXPECT_EQ(messages.Count(Message::ShowWarning), 1);
  match.OnAll([](int32_t client) {
    EXPECT_EQ(HuntMatch::CurrentPage(), Page::Base);
    // Only the leader keeps his readiness. The other loses his, gets the one warning counted above
    // and has to choose again.
    EXPECT_EQ(HuntMatch::Game()->MyPlayer()->Ready(), client == 0);
  });

  match.Client(1).Choose("units.mona");
  {
    const auto on = match.On(0);
    IPlayer* other = (*HuntMatch::Game()->MyPlayer()->Group()->Players().begin()).second;
    // The leader hears of the new choice through the backend, and it has to reach him before the
    // press below. He is still ready from the first attempt, so only the other presses: a second
    // press of the leader would take his readiness back.
    match.RunUntil(
        "the leader knows it before the other is ready", [&] { return other->Team() == 0; }, 7);
  }
  PressBattle();
  match.RunUntil("both are in one room",
                 [&] { return match.OnEach([] { return HuntMatch::Connector()->PlayersCount() == 2; }); });
}

TEST(HuntLobby, WhoeverLosesTheServerFindsTheReasonAtHome) {
  HuntMatch match({.starts = false});
  match.EnterLobby();
  MessageRecorder messages(StaticType::UI);
  match.network.carrier.server.Expel(1, "the test wants it");
  // Long enough for him to be home again. The messages are counted only now, so that a second way
  // home or a further warning would show as well.
  match.Run(8);
  EXPECT_EQ(messages.Count(Message::ToHangar), 1);
  ASSERT_EQ(messages.Count(Message::ShowWarning), 2);
  EXPECT_EQ(messages.Last(Message::ShowWarning).Get<MessageBoxParams>()->ShowTime(), 0)
      << "he may have looked away";
}

TEST(HuntLobby, TwoDevicesOfASquadMeetInOneRoom) {
  HuntMatch match({.characters = {"units.mona", "units.irons"}, .starts = false});
  const engine::ExpectedError tooEarly("OnJoinRoomFailed", engine::ExpectedError::anyNumber);
  FormSquad(match);
  // The presses are 6 seconds apart, since the run is inside the loop. The leader is ready first
  // and has to wait until the backend tells him of the other.
  match.OnAll([&](int32_t) {
    PressBattle();
    match.Run(6);
  });
  match.RunUntil("both are in the room",
                 [&] { return match.OnEach([] { return HuntMatch::Connector()->PlayersCount() == 2; }); });
  match.OnAll([&](int32_t) { EXPECT_EQ(HuntMatch::Connector()->CurrentRoom()->name, match.Id(0)); });
}

TEST(HuntLobby, ASquadDoesNotWaitForAMemberWhoHasClosedTheGame) {
  HuntMatch match({.starts = false});
  IPlayer* me = HuntMatch::Game()->MyPlayer();
  IPlayer* mate =
      HuntMatch::Game()->CreatePlayer(New<Dictionary>(Dictionary{{"id", "mate"}, {"unit", "units.irons"}}));
  // In the first round the player leads, in the second the mate does. It is the mate who closes
  // the game in both, so the squad must manage without a member as well as without its leader.
  for (IPlayer* leader : {me, mate}) {
    BehaviourBase::Server()->SetSendPeriodic(false);  // the backend knows no such squad
    me->Group()->Clear(leader->Id());
    me->Group()->AddPlayer(mate);
    PressBattle();
    match.Run(2.5);
    EXPECT_EQ(HuntMatch::CurrentPage(), Page::Base);
    mate->SetNetworkState(PlayerNetworkState::Offline);
    match.RunUntil(
        "the others have a room",
        [] {
          const engine::Room* room = HuntMatch::Connector()->CurrentRoom();
          // A visible room is one that strangers can find. The room of a squad is hidden, so this
          // shows that he no longer plays as part of one.
          return room && room->isVisible;
        },
        3);
    BehaviourBase::UI()->Reaction(Message::ToHangar, {});
  }
}

TEST(HuntLobby, ASquadWaitsForAMateWhoPlaysOnUntilHeClosesTheGame) {
  HuntMatch match({.characters = {"units.mona", "units.irons"}, .starts = false});
  FormSquad(match);
  {
    const auto on = match.On(1);
    HuntMatch::Game()->MyPlayer()->SetNetworkState(PlayerNetworkState::InGame);
    BehaviourBase::Server()->SetSendPeriodic(false);  // as during a match
  }
  {
    const auto on = match.On(0);
    IPlayer* mate = (*HuntMatch::Game()->MyPlayer()->Group()->Players().begin()).second;
    // The mate's device sends nothing in all this time. Silence alone must not make him count as
    // gone, as it is normal during a match.
    match.Run(75);
    EXPECT_EQ(mate->NetworkState(), PlayerNetworkState::InGame);
    PressBattle();
    match.Run(3);
    EXPECT_EQ(HuntMatch::CurrentPage(), Page::Base);
  }
  // Unlike the silence before, this ends the mate's client. The other one has 75 seconds to notice
  // it and go on alone, without another press.
  match.Quit(1);
  const auto on = match.On(0);
  match.RunUntil(
      "nobody waits for him", [] { return HuntMatch::CurrentPage() == Page::Connection; }, 75);
}

TEST(HuntLobby, WhoWaitsForASquadThatDissolvesStaysInTheHub) {
  HuntMatch match({.starts = false});
  IPlayer* me = HuntMatch::Game()->MyPlayer();
  LeadSquad();
  PressBattle();
  match.Run(1.5);
  // Makes sure that he really was waiting, since the checks at the end would also hold if the
  // press had done nothing.
  ASSERT_TRUE(me->Ready());
  me->Group()->Clear("");
  match.Run(3);
  EXPECT_FALSE(me->Ready());
  EXPECT_EQ(HuntMatch::CurrentPage(), Page::Base);
}

// He has left, or is in the room of somebody else.
TEST(HuntLobby, ASquadWhoseLeaderMakesNoRoomStillPlays) {
  for (const bool isElsewhere : {false, true}) {
    HuntMatch match({.starts = false});
    const engine::ExpectedError noRoom("OnJoinRoomFailed", engine::ExpectedError::anyNumber);
    IPlayer* me = HuntMatch::Game()->MyPlayer();
    IPlayer* leader = HuntMatch::Game()->CreatePlayer(
        New<Dictionary>(Dictionary{{"id", "leader"}, {"unit", "units.irons"}}));
    BehaviourBase::Server()->SetSendPeriodic(false);  // the backend knows no such squad
    me->Group()->Clear("leader");
    me->Group()->AddPlayer(leader);
    // By his record the leader is ready, so the player sets out for a room that nobody will ever
    // create. After the failed attempts he has to end up in one where bots join.
    leader->SetReady(true);
    leader->SetConnected(isElsewhere);
    PressBattle();
    match.RunUntil(
        "a bot joins", [] { return HuntMatch::Connector()->PlayersCount() == 2; }, 70);
  }
}

TEST(HuntLobby, ASquadWhoseLeaderIsAwayMeetsInTheRoomOfAnotherMember) {
  HuntMatch match({.characters = {"units.garik", "units.mona"}, .starts = false});
  const engine::ExpectedError tooEarly("OnJoinRoomFailed", engine::ExpectedError::anyNumber);
  match.OnAll([&](int32_t client) {
    IPlayersGroup* squad = HuntMatch::Game()->MyPlayer()->Group();
    BehaviourBase::Server()->SetSendPeriodic(false);  // the backend knows no such squad
    squad->Clear("a leader");
    // Each client enters two records, the absent leader and the other client under his real id.
    // Both therefore see the same squad, though the backend tells them nothing.
    for (const std::string& id : {squad->Id(), match.Id(1 - client)}) {
      IPlayer* member = HuntMatch::Game()->CreatePlayer(
          New<Dictionary>(Dictionary{{"id", id}, {"unit", client == 0 ? "units.mona" : "units.garik"}}));
      squad->AddPlayer(member);
      member->SetReady(true);
      if (id == squad->Id()) member->SetNetworkState(PlayerNetworkState::Offline);
    }
    PressBattle();
  });
  match.RunUntil("both are in one room",
                 [&] { return match.OnEach([] { return HuntMatch::Connector()->PlayersCount() == 2; }); });
  // Both clients know the same ids, so the smaller one gives them the same room without any
  // exchange. The leader is offline and doesn't count.
  EXPECT_EQ(HuntMatch::Connector()->CurrentRoom()->name, std::min(match.Id(0), match.Id(1)));
}

TEST(HuntLobby, ATokenThatHasRunOutIsRenewed) {
  HuntMatch match({.starts = false});
  const std::string old = match.Client(0).Of<engine::RoomService>().credentials.token;
  // From now on the server refuses the token that the client holds at the start. The lobby can be
  // reached only with a new one.
  match.network.carrier.server.check = [&](const std::string&, const std::string& playerId,
                                           const std::string& token) {
    return token.empty() || token == old ? std::nullopt : std::optional(playerId);
  };
  match.EnterLobby();
  EXPECT_EQ(HuntMatch::CurrentPage(), Page::Connection);
}

TEST(HuntLobby, WhoLosesTheConnectionOnTheWayInComesBackToTheHub) {
  HuntMatch match({.starts = false});
  for (const bool isLoading : {false, true}) {
    match.EnterLobby();
    if (isLoading) {
      match.FillLobby();
      match.RunUntil("the map loads", [] { return HuntMatch::CurrentPage() == Page::Loading; });
    }
    // The second round runs over a new connection, hence 2 instead of 1.
    match.network.carrier.server.Expel(isLoading ? 2 : 1, "the test wants it");
    match.Run(4);
    // He isn't sent home at the first sign of trouble: after 4 seconds he is still on the way, and
    // only then does the test wait for the hub.
    EXPECT_NE(HuntMatch::CurrentPage(), Page::Base);
    match.RunUntil("the hub is open", [] { return HuntMatch::CurrentPage() == Page::Base; });
  }
}

// While all other clients hang.
void RunAlone(HuntMatch& match, int32_t client, std::string_view what, Page page) {
  const auto on = match.On(client);
  engine::RunUntil(
      what, [&] { return HuntMatch::CurrentPage() == page; },
      [&] {
        // The network goes on for everybody, but only this client gets its frames. The others stay
        // connected and answer nothing.
        match.network.carrier.Step(0.1);
        match.Client(client).Frame(0.1);
      },
      1100);
}

TEST(HuntLobby, AGuestKeepsNobodyFromTheMatch) {
  HuntMatch match({.characters = {"units.mona", "units.irons"}, .starts = false});
  match.EnterLobby();
  // The guest is current here and names a map that can't be loaded. Then he hangs as well, while
  // the first client runs alone, and neither may keep the match from beginning.
  HuntMatch::Connector()->SetRoomProperty("mapId", "nowhere");
  match.FillLobby();
  match.RunUntil("the map loads", [] { return HuntMatch::CurrentPage() == Page::Loading; });
  RunAlone(match, 0, "the match begins", Page::GameMode);
  {
    const auto on = match.On(0);
    ASSERT_TRUE(match.Unit(1));
    EXPECT_TRUE(match.Unit(1)->AI()) << "a bot plays for the guest";
  }
  MessageRecorder messages(StaticType::UI);
  // All clients run again from here, so the guest can find out that the match has gone on without
  // him.
  match.RunUntil("the guest is back in the hub", [] { return HuntMatch::CurrentPage() == Page::Base; });
  EXPECT_GT(messages.Count(Message::ShowWarning), 0);
  EXPECT_FALSE(HuntMatch::Connector()->CurrentRoom());
}

TEST(HuntLobby, NobodyWaitsForEverForAMasterWhoHangs) {
  HuntMatch match({.characters = {"units.mona", "units.irons"}, .starts = false});
  match.EnterLobby();
  match.FillLobby();
  match.RunUntil("the map loads", [] { return HuntMatch::CurrentPage() == Page::Loading; });
  // The other way round: the first client, who opened the room, hangs, and the guest has to get
  // home by himself.
  RunAlone(match, 1, "the guest is back in the hub", Page::Base);
}

TEST(HuntLobby, WhoLeavesOnTheWayInPlaysTheNextMatch) {
  HuntMatch match({.starts = false});
  const std::function<void()> moments[] = {
      [&] { match.RunUntil("the map loads", [] { return HuntMatch::CurrentPage() == Page::Loading; }); },
      [&] {
        match.RunUntil("the countdown runs", [] { return HuntMatch::CurrentPage() == Page::StartBattle; });
      }};
  for (const auto& reach : moments) {
    match.EnterLobby();
    match.FillLobby();
    reach();
    BehaviourBase::UI()->Reaction(Message::ToHangar, {});
    match.Run(6);
    EXPECT_EQ(HuntMatch::CurrentPage(), Page::Base);
    // The page alone isn't enough. A map whose loading had begun could still replace the hub's
    // scene afterwards, which the 6 seconds before would bring to light.
    EXPECT_EQ(match.Client(0).scenes.Name(), "hangar");
  }
  match.EnterLobby();
  match.FillLobby();
  match.LoadMap();
  match.Spawn();
  EXPECT_TRUE(HuntMatch::Game()->Mine());
}

TEST(HuntLobby, WhoIsCutOffInAMatchKeepsWhatHeHadBefore) {
  HuntDevice device;
  device->Run(1);
  device->Resource("resources.experience")->Set(77);
  // The 77 from before this call is what must survive. The 99 set during the battle is lost,
  // because the client is killed before the battle ends.
  HuntMatch::Game()->StartBattle();
  device->Resource("resources.experience")->Set(99);
  device->Kill();
  device.Restart();
  EXPECT_EQ(device->Resource("resources.experience")->Value(), 77);
}

}  // namespace
}  // namespace Morvik
