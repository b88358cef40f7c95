/*
 * Checks how players are read from dictionaries, how a squad shares its state, and what the hub
 * shows or sends after battles, funnel steps and key presses. None of it needs a running match:
 * each test starts a HuntClient first and then works on the game that HuntMatch::Game() returns.
 * What the hub does is seen through a MessageRecorder, through the data it changes or through the
 * game's own checks.
 */
#include <gmock/gmock.h>

#include "core/messages/Message.h"
#include "data/values/DataLong.h"
#include "engine/device/Device.h"
#include "engine/device/Input.h"
#include "online/friends/FriendsActionType.h"
#include "online/players/IPlayersGroup.h"
#include "online/players/IResult.h"
#include "projects/skelvane/match/PlayerSkelvane.h"
#include "tests/projects/skelvane/HuntMatch.h"
#include "tests/support/MessageRecorder.h"
#include "tests/support/ServiceRecorders.h"
#include "ui/pages/IUI.h"

namespace Morvik {
namespace {

IPlayer* PlayerFrom(const Dictionary& data) { return HuntMatch::Game()->CreatePlayer(New<Dictionary>(data)); }

TEST(HuntPlayers, AreReadFromWhatOthersSend) {
  HuntClient client;
  const auto hunter = [](Value level) {
    return As<PlayerSkelvane>(
        PlayerFrom({{"id", "p"}, {"name", "Pat"}, {"unit", "units.garik"}, {"level", level}}));
  };
  // The level comes as a double, an int and an int64_t in turn, because the sender decides the
  // type of the number.
  EXPECT_EQ(hunter(3.0)->Level(), 3);
  EXPECT_EQ(hunter(3)->Team(), 1);
  EXPECT_EQ(hunter(3)->NetworkState(), PlayerNetworkState::Offline);
  // Goes the whole way round: what a player writes about himself has to be readable as a player
  // again.
  EXPECT_EQ(PlayerFrom(*hunter(int64_t{4})->Serialize())->Level(), 4);
  EXPECT_TRUE(hunter(3)->IsValid());
  // No integer holds 1e30, so such a level has to make the player invalid.
  EXPECT_FALSE(hunter(1e30)->IsValid());

  // An unknown character gives no team, hence -1, and the state 99 has to fall back to Offline
  // instead of being taken over as it is.
  IPlayer* stranger = PlayerFrom({{"id", "s"}, {"unit", "units.nobody"}, {"network", 99}});
  EXPECT_FALSE(As<PlayerSkelvane>(stranger)->IsValid());
  EXPECT_EQ(stranger->Team(), -1);
  EXPECT_EQ(stranger->NetworkState(), PlayerNetworkState::Offline);
}

TEST(HuntPlayers, InASquadTellEachOtherTheirState) {
  HuntClient client;
  IPlayer* me = HuntMatch::Game()->MyPlayer();
  IPlayer* mate = PlayerFrom({{"id", "mate"}, {"unit", "units.irons"}});
  mate->SetInfo(New<Dictionary>(Dictionary{{"unit", "units.irons"}, {"state", "InSquad"}}));
  EXPECT_EQ(mate->NetworkState(), PlayerNetworkState::InMenu);

  me->Group()->Clear(me->Id());
  mate->SetInvited(true);
  me->Group()->AddPlayer(mate);
  // Joining the group uses up the invitation.
  EXPECT_FALSE(mate->Invited());
  EXPECT_TRUE(me->Master());
  EXPECT_FALSE(mate->Master());
  EXPECT_EQ(me->GetFreeSpaceCount(0), 3);
  EXPECT_FALSE(me->Group()->Connected());

  int32_t updates = 0;
  me->OnUpdateUI().Add(HuntMatch::Game(), [&](float) { updates++; });
  // The second call changes nothing, so it must not raise another update.
  for (int32_t i = 0; i < 2; i++) me->SetReady(true);
  EXPECT_EQ(updates, 1);
  me->SetName("Mona's player");
  // Copies name, readiness, character and state from one player to the other, as if they had come
  // over the network. His id stays, and he is removed by it below.
  mate->SetInfo(me->GetInfo());
  EXPECT_EQ(mate->Name(), "Mona's player");
  EXPECT_TRUE(mate->Ready());
  EXPECT_EQ(mate->RefId(), "units.mona");
  EXPECT_EQ(mate->NetworkState(), PlayerNetworkState::InSquad);

  me->Group()->RemovePlayer("mate");
  EXPECT_EQ(mate->NetworkState(), PlayerNetworkState::InMenu);
  EXPECT_TRUE(me->Group()->Connected());
  BehaviourBase::UI()->Reaction(Message::FriendsAction, {FriendsActionType::FriendAccept, mate});
  EXPECT_TRUE(me->Friends().contains("mate"));
}

TEST(HuntHub, AsksForARatingAfterThreeBattlesOfOneDayAndShowsAdvertsAfterFour) {
  HuntClient client;
  auto* battles = HuntMatch::Game()->battles.GetData<DataLong>();
  // Adds battles, goes to the base and tells whether the rating page was asked for. The recorder
  // is new in each call, so a request from an earlier call can't count.
  const auto asksAfter = [&](int64_t more) {
    MessageRecorder messages(StaticType::UI);
    battles->Increment(more);
    BehaviourBase::UI()->Reaction(Message::RequestPage, {Page::Base});
    client.Run(0.2);
    return std::ranges::any_of(messages.Entries(), [](const MessageRecorder::Entry& entry) {
      return entry.parameters.Get<Page>() == Page::RateUs;
    });
  };
  const auto showsAdverts = [] { return HuntMatch::Game()->InterstitialChecker()->Check(nullptr); };
  EXPECT_FALSE(asksAfter(0));
  EXPECT_FALSE(asksAfter(2));
  client.PassTime(86'400);
  // Three battles in all, but two were the day before. After this visit two more aren't enough,
  // and the third of the new day brings the question.
  EXPECT_FALSE(asksAfter(1));
  EXPECT_FALSE(showsAdverts());
  EXPECT_FALSE(asksAfter(2));
  EXPECT_TRUE(showsAdverts());
  EXPECT_TRUE(asksAfter(1));
  // Without another battle it isn't asked a second time.
  EXPECT_FALSE(asksAfter(1));
}

TEST(HuntHub, AFunnelStepIsSentOnceAndNeverAfterALaterOne) {
  HuntClient client;
  MessageRecorder messages(StaticType::UI);
  auto* highest = HuntMatch::Game()->userStep.GetData<DataLong>();
  int32_t changes = 0;
  highest->OnChangedItem.Add(HuntMatch::Game(), [&] { changes++; });
  // The first 5 raises the highest step, the second repeats it and the 3 lies below it, so the
  // value changes once.
  for (const int64_t step : {5, 5, 3}) HuntMatch::Game()->SendUserStep(step, "step");
  EXPECT_EQ(highest->Value(), 5);
  EXPECT_EQ(changes, 1);
}

TEST(HuntHub, TheDeveloperKeysWorkOnlyWithCheatsInTheEditor) {
  HuntClient client;
  // Either condition alone has to leave the key dead; the last pair shows that the key does work.
  for (const auto& [cheats, isEditor] : {std::pair{true, false}, {false, true}, {true, true}}) {
    HuntMatch::Game()->cheats = cheats;
    client.Of<engine::Device>().isEditor = isEditor;
    MessageRecorder messages(StaticType::UI);
    client.driver.Press(engine::Key::Tab);
    const auto players = messages.Last(Message::RequestPage).Get<std::vector<Ref<IPlayer>>>();
    // Without a page request the recorder has no list to give, and the size is 0. The loop below
    // then has nothing to check.
    ASSERT_EQ(players.size(), cheats && isEditor ? 5u : 0u);
    for (IPlayer* player : players) EXPECT_EQ(player->IsMine(), player->Id() == "test_id_3");
  }
}

}  // namespace
}  // namespace Morvik
