/*
 * Checks the screens between the hub and a match: the lobby, the loading page, the countdowns and
 * the roll for an escape. The tests act as the rest of the game would, by sending UI messages or
 * tapping buttons, then run the client's clock and read texts, pages, sounds or recorded messages.
 * Windows stay around between pages, so several tests open the same one twice to see that nothing
 * is left over from the first time.
 */
#include <gmock/gmock.h>

#include <algorithm>
#include <cstdint>
#include <set>
#include <string>
#include <utility>
#include <vector>

#include "core/helpers/ExtensionMethods.h"
#include "core/messages/Message.h"
#include "core/services/ExtensionsBase.h"
#include "core/services/StaticType.h"
#include "data/records/DataCollection.h"
#include "data/references/ReferenceType.h"
#include "economy/tutorials/DataTutorial.h"
#include "economy/tutorials/DataTutorials.h"
#include "engine/content/Resources.h"
#include "engine/maths/Color.h"
#include "engine/sound/Sound.h"
#include "engine/sound/SoundSource.h"
#include "engine/ui/canvas/Image.h"
#include "engine/ui/canvas/TextGraphic.h"
#include "engine/ui/layout/Rectangle.h"
#include "engine/ui/widgets/Button.h"
#include "engine/ui/widgets/Slider.h"
#include "projects/skelvane/match/PlayerSkelvane.h"
#include "projects/skelvane/screens/lobby/ItemTeamPlayerSkelvane.h"
#include "projects/skelvane/screens/lobby/WindowBattleStartCounter.h"
#include "projects/skelvane/screens/lobby/WindowConnectionSkelvane.h"
#include "projects/skelvane/screens/lobby/WindowEscapeChance.h"
#include "tests/projects/skelvane/screens/HubClient.h"
#include "tests/support/MessageRecorder.h"
#include "ui/pages/Page.h"
#include "ui/windows/PanelType.h"
#include "world/maps/DataSceneBase.h"

namespace Morvik {
namespace {

// The page comes first in the request; what follows it depends on the page, such as numbers of
// places, seconds or a tip's key.
void ShowPage(const Params& request) {
  ExtensionsBase::Reaction(StaticType::UI, Message::RequestPage, request);
}

// The name also serves as the id, so players of one lobby need different names.
PlayerSkelvane* Joining(const std::string& name, const std::string& character) {
  auto* player = New<PlayerSkelvane>();
  player->SetId(name);
  player->SetName(name);
  player->SetRefId(character);
  return player;
}

TEST(MatchLobby, FillsItsPlacesAndLeavesByItsButton) {
  HubClient client;
  ShowPage({Page::Connection, uint8_t{4}, uint8_t{1}});
  auto* lobby = client.driver.Get<WindowConnectionSkelvane>("Lobby(Clone)");
  EXPECT_EQ(lobby->header->Text(), "Gathering players: <color=#DCDCDC>0 of 5</color>");

  // Kept in a Ref because the test lets him leave later. The tag in his name must be shown as
  // plain text and not be taken for markup.
  const Ref<PlayerSkelvane> first = Joining("<b>Ann", "units.mona");
  ExtensionsBase::Reaction(StaticType::UI, Message::Connected, {first.Get()});
  // With Ann these are five survivors for four places, so the last one isn't counted and the
  // header stays at 4 of 5.
  for (const char* name : {"B", "C", "D", "E"})
    ExtensionsBase::Reaction(StaticType::UI, Message::Connected, {Joining(name, "units.irons")});
  client.Run(0.5);
  EXPECT_EQ(lobby->header->Text(), "Gathering players: <color=#DCDCDC>4 of 5</color>");
  auto* slot = client.driver.Get<ItemTeamPlayerSkelvane>("Teams/Survivors");
  EXPECT_FALSE(slot->nicknameText->HasMarkup());
  EXPECT_TRUE(slot->buttonAddFriend->object->IsActive());
  EXPECT_EQ(slot->playerIcon->color, engine::Color::White());

  first->OnDestroyObject()();
  EXPECT_EQ(lobby->SurvivorsCount(), 3);
  // The seconds are rounded to the nearest: 19.96 gives 20 and 7.04 gives 7, where rounding down
  // or up would fail one of them. Below zero the text stays "0".
  for (const auto& [seconds, text] : {std::pair{19.96f, "20"}, {7.04f, "7"}, {-0.2f, "0"}}) {
    ExtensionsBase::Reaction(StaticType::UI, Message::Timer, {seconds});
    EXPECT_EQ(lobby->timerText->Text(), text);
  }

  MessageRecorder messages(StaticType::UI);
  client.Tap("Lobby(Clone)/Leave");
  EXPECT_EQ(messages.Texts().front(), "RequestPage UnitInfo, False");
  EXPECT_EQ(messages.Count(Message::ToHangar), 1);

  // The same window must start empty for the next match.
  ShowPage({Page::Connection, 3, 4});
  EXPECT_EQ(lobby->SurvivorsCount() + lobby->KillersCount(), 0);
  for (const char* name : {"F", "G", "H", "I"})
    ExtensionsBase::Reaction(StaticType::UI, Message::Connected, {Joining(name, "units.garik")});
  EXPECT_EQ(lobby->KillersCount(), 3);
}

// A squad's match begins when its last member is ready, wherever the others are.
TEST(MatchLobby, ClosesThePanelThatIsOpenInTheHub) {
  HubClient client;
  client.Open(Page::Workshop);
  ExtensionsBase::Reaction(
      StaticType::UI, Message::ShowPanel,
      {PanelType::Workshop,
       ExtensionsBase::GetDatas<DataCollection>(ReferenceType::Workshop)->Items().front()});
  client.Run(0.5);
  // Makes sure that the panel was open at all, or its absence below would mean nothing.
  ASSERT_TRUE(client.driver.IsActive("WorkshopSlot(Clone)"));
  ShowPage({Page::Connection, 4, 1});
  client.Run(0.5);
  EXPECT_FALSE(client.driver.IsActive("WorkshopSlot(Clone)"));
}

TEST(MatchLobby, TheBarCreepsAheadOfTheLoadAndTheCountdownEndsOnOne) {
  HubClient client;
  ShowPage({Page::Loading});
  ExtensionsBase::Reaction(StaticType::UI, Message::LevelLoading, {0.5f});
  for (int32_t frame = 0; frame < 60; frame++) client.driver.Frame();
  // Only half is reported as loaded, but after 60 frames the bar has crept on to 0.66.
  EXPECT_NEAR(client.driver.Get<engine::Slider>("Loading(Clone)")->Value(), 0.66f, 0.001f);

  ShowPage({Page::StartBattle, int64_t{3}, "match_tip_0"});
  std::string counted;
  for (int32_t second = 0; second < 4; second++) {
    client.Run(1);
    counted += client.driver.Text("StartBattle(Clone)/Seconds");
  }
  // Read after 1, 2, 3 and 4 seconds: the count goes 3, 2, 1 and then stays at 1 instead of
  // showing a zero.
  EXPECT_EQ(counted, "3211");
}

TEST(MatchLobby, BeforeHisFirstMatchAPlayerReadsOnlyWhatHelpsHimThere) {
  HubClient client;
  const std::set<std::string> early{"match_tip_0", "match_tip_3", "match_tip_5"};
  auto* guide = ExtensionsBase::GetData<DataTutorial>(ReferenceType::Tutorials, DataTutorials::mainId);
  for (const bool isFirst : {true, false}) {
    if (isFirst) {
      guide->SetStep(0);
    } else {
      guide->SetCompleted();
    }
    ShowPage({Page::Loading,
              ExtensionsBase::GetData<DataSceneBase>(ReferenceType::Scenes, "scenes.battle.mansion")});
    std::set<std::string> read;
    // One look a second for 40 seconds gathers the tips as they change; the set drops those that
    // come again.
    for (int32_t second = 0; second < 40; second++) {
      client.Run(1);
      read.insert(client.driver.Text("Loading(Clone)/Tip"));
    }
    std::set<std::string> helpful;
    for (const std::string& key : early) helpful.insert(ExtensionMethods::Translate(key));
    // Before the first match the tips must be exactly these three. Afterwards the two sets must
    // differ, for which one other tip is enough.
    EXPECT_EQ(read == helpful, isFirst) << testing::PrintToString(read);
    // Leaves the loading page, so that the second round opens it anew.
    ShowPage({Page::Base});
  }
}

TEST(MatchLobby, TheCountdownTicksHalfwayThroughEachSecondAndEndsWithOneSound) {
  HubClient client;
  // Counts the sources that are playing this sound at the moment; one that has it as its clip but
  // is silent doesn't count.
  const auto sources = [](const std::string& sound) {
    const auto* clip = engine::Resources::Load<engine::Sound>("Sounds/" + sound);
    return std::ranges::count_if(engine::Client::Current().scenes.All<engine::SoundSource>(),
                                 [&](auto* source) { return source->Clip() == clip && source->IsPlaying(); });
  };
  const double start = client.clock.Now();
  ShowPage({Page::StartBattle, int64_t{5}, "match_tip_0"});
  std::vector<double> ticks;
  for (int64_t playing = 0; client.clock.Now() < start + 6; client.driver.Frame()) {
    // A tick is a rise in the number of playing sources. From 0 to 1 one is noted; while it stays
    // at 1 or falls back to 0 nothing is. The exchange stores the new number for the next frame.
    if (const int64_t now = sources("Click"); std::exchange(playing, now) < now)
      ticks.push_back(client.clock.Now() - start);
  }
  EXPECT_THAT(ticks, testing::Pointwise(testing::DoubleNear(0.06), {0.5, 1.5, 2.5, 3.5, 4.5}));
  EXPECT_EQ(sources("Coming"), 0);
  ShowPage({Page::GameMode});
  client.driver.Frame();
  EXPECT_EQ(sources("Coming"), 1);
}

TEST(MatchLobby, TheSearchCountdownAsksForAMatchUnlessItIsCancelled) {
  HubClient client;
  // Shortens the countdown, so that the test needn't run through the usual one.
  client.driver.Get<WindowBattleStartCounter>("SearchCountdown(Clone)")->timeCount = 2;
  MessageRecorder messages(StaticType::UI);
  ExtensionsBase::Reaction(StaticType::UI, Message::PlayerReady, {true});
  EXPECT_EQ(client.CurrentPage(), Page::Base);

  client.Open(Page::BattleStartCounter);
  client.Tap("SearchCountdown(Clone)/Window/Cancel");
  client.Run(1.5);
  EXPECT_EQ(client.CurrentPage(), Page::UnitInfo);
  EXPECT_EQ(messages.Count(Message::ToBattle), 0);

  client.Open(Page::BattleStartCounter);
  client.Run(1.8);
  // Exactly one, as the cancelled countdown before it added none to the same recorder.
  EXPECT_EQ(messages.Count(Message::ToBattle), 1);
}

TEST(MatchLobby, ARollThatEqualsTheChanceEndsOnTheMark) {
  HubClient client;
  ShowPage({Page::EscapeChance, 95, 95});
  auto* window = client.driver.Get<WindowEscapeChance>("RollOfChance(Clone)");
  client.Run(3.3);
  // A roll of 95 fills the remaining 5 of 100, and the mark for a chance of 95 lies at the same
  // share of the width: 0.05 * 840 = 42.
  EXPECT_NEAR(window->fill->FillAmount(), 0.05f, 0.001f);
  EXPECT_NEAR(window->target->AnchoredPosition().x, 0.05f * 840, 0.1f);
  client.Run(1.5);
  EXPECT_FALSE(window->OnScreen());
}

}  // namespace
}  // namespace Morvik
