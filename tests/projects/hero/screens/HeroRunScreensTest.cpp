/*
 * Drives the screens around a run: the death and result pages, the battle display with its
 * notices, flying coins and speech bubbles. Messages and clicks go in, game time is played, and
 * the tests read pages, texts, scene items and balances. Recorders stand in for adverts and
 * analytics, so a test decides when an advert ends and whether it was watched. Many waits lie just
 * before or just after a time limit, so changing a duration in the game can break them.
 */
#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include <set>

#include "core/helpers/ExtensionMethods.h"
#include "core/services/OptionalServices.h"
#include "data/profile/IProfileCommon.h"
#include "economy/resources/DataResource.h"
#include "economy/rewards/ReferenceRewardResource.h"
#include "engine/content/Resources.h"
#include "engine/graphics/Texture.h"
#include "engine/scene/SceneObject.h"
#include "engine/ui/canvas/Image.h"
#include "projects/hero/data/skins/DataUnitHero.h"
#include "projects/hero/data/stages/DataStageHero.h"
#include "projects/hero/screens/HeroScreens.h"
#include "projects/hero/screens/run/ItemCoin.h"
#include "projects/hero/screens/run/ItemEmotion.h"
#include "projects/hero/screens/run/PanelCoins.h"
#include "projects/hero/world/AllyHero.h"
#include "projects/hero/world/IGameController.h"
#include "projects/hero/world/SayTextTypeHero.h"
#include "screens/hud/BattleResult.h"
#include "tests/projects/hero/HeroGame.h"
#include "tests/support/MessageRecorder.h"
#include "tests/support/ServiceRecorders.h"
#include "ui/lists/UIItemType.h"
#include "ui/pages/IUI.h"

namespace Morvik {
namespace {

constexpr const char* deathWindow = "Continue(Clone)/Window/";

Page PageNow() { return BehaviourBase::UI()->CurrentPage(); }

// Clicks count only after the first second.
void OpenDeathPage(HeroGame& game, const Params& payload = {}) {
  game.Open(Page::BattleContinue, payload);
  // Opening the page already takes some time, as the first test shows: a countdown from 5 reads 4
  // right after it. Half a second more gets past the moment when clicks are ignored.
  game.Run(0.5);
}

TEST(HeroDeathPage, CountsDownToTheEndOfTheRun) {
  HeroGame game;
  game.Open(Page::BattleContinue, {int64_t{5}});
  EXPECT_EQ(game.Hand().Text(std::string(deathWindow) + "Clock"), "4");
  // The two waits enclose the end: the page still stands after 3.9 seconds and has given way to
  // Fail after 4.9.
  game.Run(3.9);
  EXPECT_EQ(PageNow(), Page::BattleContinue);
  game.Run(1);
  EXPECT_EQ(PageNow(), Page::Fail);

  // Clicks at once are still meant for the run, later ones take a second each.
  game.Open(Page::BattleContinue, {int64_t{9}});
  // None of these early clicks may act. Watch or Home would otherwise start an advert or leave the
  // page, and Clock would shorten the count.
  for (const char* button : {"Clock", "Watch", "Home"}) game.Hand().Click(std::string(deathWindow) + button);
  game.Run(0.8);
  EXPECT_EQ(game.Hand().Text(std::string(deathWindow) + "Clock"), "7");
  for (int32_t i = 0; i < 3; i++) game.Hand().Click(std::string(deathWindow) + "Clock");
  // About 7 seconds less three clicks leaves about 4, which 5.2 seconds use up. Without the clicks
  // the page would still be open.
  game.Run(5.2);
  EXPECT_EQ(PageNow(), Page::Fail);
}

TEST(HeroDeathPage, RevivesForTheFirstAdvertOnly) {
  HeroGame game;
  auto* ads = ServiceRecorder::Add<AdsRecorder>();
  MessageRecorder messages(StaticType::UI);
  // An advert closed early brings a warning and no revival, a watched one the reverse. The bool is
  // compared as a count, 0 or 1.
  for (const bool isWatched : {false, true}) {
    messages.Clear();
    OpenDeathPage(game);
    game.Hand().Click(std::string(deathWindow) + "Watch");
    game.Run(0.3);
    ASSERT_TRUE(ads->IsShowing());
    ads->Finish(isWatched);
    EXPECT_EQ(messages.Count(Message::RespawnRequest), isWatched);
    EXPECT_EQ(messages.Count(Message::ShowWarning), !isWatched);
    game.Open(Page::Base);
    game.Run(4);  // the cooldown of the advert
  }

  // Whoever was refused an advert may watch the next one.
  ads->isAvailable = false;
  // Cleared here, so the one request counted below can come only from the second click on Watch.
  // The refused click must leave the button usable.
  messages.Clear();
  OpenDeathPage(game);
  game.Hand().Click(std::string(deathWindow) + "Watch");
  game.Run(0.3);
  ads->isAvailable = true;
  game.Hand().Click(std::string(deathWindow) + "Watch");
  game.Run(0.3);
  ads->Finish(true);
  EXPECT_EQ(messages.Count(Message::RespawnRequest), 1);
}

TEST(HeroDeathPage, GivesTimeForTheWholeAdvert) {
  HeroGame game;
  auto* ads = ServiceRecorder::Add<AdsRecorder>();
  MessageRecorder messages(StaticType::UI);
  OpenDeathPage(game, {int64_t{3}});
  game.Hand().Click(std::string(deathWindow) + "Watch");
  // The countdown of 3 has to stand still while the advert shows, or the page would be gone long
  // before 20 seconds.
  game.Run(20);
  EXPECT_EQ(PageNow(), Page::BattleContinue);
  ads->Finish(false);  // he has closed it too early
  // The count goes on after the advert, and what is left of the 3 seconds ends within these 4.
  game.Run(4);
  EXPECT_EQ(PageNow(), Page::Fail);

  // The run has been left meanwhile.
  OpenDeathPage(game);
  game.Hand().Click(std::string(deathWindow) + "Watch");
  game.Run(0.3);
  ASSERT_TRUE(ads->IsShowing());
  game.Send(Message::Reload);
  game.Open(Page::Base);
  // The advert ends after its run is gone, so its reward must not revive anybody. The recorder was
  // never cleared, so the 0 below also covers the advert that was closed early.
  ads->Finish(true);
  EXPECT_EQ(messages.Count(Message::RespawnRequest), 0);
}

TEST(HeroResultPage, OffersTheRewardOnceOrFourTimes) {
  HeroGame game;
  auto* ads = ServiceRecorder::Add<AdsRecorder>();
  auto* analytics = ServiceRecorder::Add<AnalyticsRecorder>();
  MessageRecorder messages(StaticType::UI);
  const std::pair<const char*, int64_t> ways[] = {{"Continue", 1}, {"Fourfold", 4}};
  // Both buttons are tried on 1234 coins, and the fourfold caption shows 4 * 1234 = 4936.
  for (const auto& [button, times] : ways) {
    HeroScreens::GameController()->SetSessionSpawnedCoins(1234);
    game.Open(Page::Result);
    EXPECT_EQ(game.Hand().Text("Result(Clone)/Coins/Amount"), "1,234");
    EXPECT_EQ(game.Hand().Text("Result(Clone)/Fourfold/Amount"), "4,936");
    messages.Clear();
    // Takes away the events gathered so far, so the level_finish found below belongs to this
    // round.
    analytics->Take();
    game.Hand().Click(std::string("Result(Clone)/") + button);
    // The second click at once must change nothing: one reward message is expected, not two.
    game.Hand().Click(std::string("Result(Clone)/") + button);
    game.Run(0.3);
    EXPECT_EQ(messages.Count(Message::ChainRewardReady), 1);
    // The message carries how many times the reward is added beyond the first: 0 for Continue and
    // 3 for Fourfold.
    EXPECT_EQ(messages.Last(Message::ChainRewardReady).Get<int64_t>(), times - 1);
    EXPECT_EQ(messages.Count(Message::Result), 0);
    // The result is held back at first, then follows within 1 second for Continue and 4 for
    // Fourfold.
    game.Run(static_cast<double>(times));
    EXPECT_EQ(messages.Last(Message::Result).Get<BattleResult>(), BattleResult::Victory);
    // An advert is requested by message only after Continue, not by whoever chose the fourfold
    // reward.
    EXPECT_EQ(messages.Count(Message::RequestADS), times == 1);
    EXPECT_THAT(analytics->Take(),
                testing::Contains(testing::AllOf(testing::StartsWith("level_finish"),
                                                 testing::HasSubstr("progress=100"),
                                                 testing::HasSubstr(times == 4 ? "x4=True" : "x4=False"))));
    game.Run(6);
  }
  EXPECT_TRUE(ads->IsShowing());
}

TEST(HeroHud, StaysInViewOnTheFirstStageOnly) {
  HeroGame game;
  // The value is the index of the current stage. The menu hides the battle display on both, but
  // Fail leaves it visible only on stage 0.
  for (const int64_t won : {0, 1}) {
    game.Stages()->SetCurrentStage(won);
    game.Send(Message::RequestPage, {Page::GameMode});
    game.Run(1);
    EXPECT_TRUE(game.Hand().IsActive("Battle(Clone)"));
    game.Send(Message::RequestPage, {Page::FastMenu, Page::GameMode});
    game.Hand().Frame();
    EXPECT_FALSE(game.Hand().IsActive("Battle(Clone)"));
    game.Send(Message::RequestPage, {Page::GameMode});
    game.Run(1);
    game.Send(Message::RequestPage, {Page::Fail});
    game.Run(1);
    EXPECT_EQ(game.Hand().IsActive("Battle(Clone)"), won == 0);
  }
}

TEST(HeroHud, EscapePausesTheRunAndGoesOnWithIt) {
  HeroGame game;
  game.Send(Message::ToBattle);
  game.Run(1.5);
  // Escape goes back and forth: from the run to the menu, back to the run, and to the menu again.
  for (const Page page : {Page::FastMenu, Page::GameMode, Page::FastMenu}) {
    game.Hand().Press(engine::Key::Escape);
    game.Run(1);
    EXPECT_EQ(BehaviourBase::UI()->CurrentPage(), page);
  }
}

TEST(HeroHud, MarksTheWayWithTheSkinThatIsWorn) {
  HeroGame game;
  game.Send(Message::RequestPage, {Page::GameMode});
  game.Run(1);
  game.Give("resources.gold", 600);
  // The battle display is already open when the skin is bought, so the mark has to change in place
  // and not only when the page opens.
  EXPECT_TRUE(game.Units()->Pay(BehaviourBase::Payer(), game.Units()->GetById(3)));
  const auto* mark = game.Hand().Get<engine::Image>("Battle(Clone)/Content/Way/Progress/Handle");
  EXPECT_EQ(mark->Sprite(), engine::Resources::Load<engine::Sprite>("UI/Skins/Frost_"));
}

TEST(HeroNotices, ComeAfreshAndGoByThemselves) {
  HeroGame game;
  // Shows the notice with a value and reads its text a moment later, which leaves 0.1 seconds of
  // its time already used.
  const auto combo = [&](int32_t value) {
    game.Send(Message::InformerShow, {Page::ComboInfo, value});
    game.Run(0.1);
    return game.Hand().Text("NoticeCombo(Clone)/Amount");
  };
  EXPECT_EQ(combo(2), "2");
  game.Run(8);
  EXPECT_EQ(combo(3), "3");
  game.Run(8);
  // The second notice is 8.1 seconds old here and 9.3 at the next check, so its life ends in
  // between. The first began over 16 seconds ago, so the time must have started afresh with the 3.
  EXPECT_TRUE(game.Hand().IsActive("NoticeCombo(Clone)"));
  game.Run(1.2);
  EXPECT_FALSE(game.Hand().IsActive("NoticeCombo(Clone)"));

  game.Send(Message::InformerShow, {Page::NewTop});
  game.Run(0.1);
  const engine::Color before = game.Hand().Color("NoticeTop(Clone)/Caption");
  game.Run(0.4);
  // The caption changes its colour while it is shown. This notice is shorter and is gone 3.3
  // seconds after it was sent.
  EXPECT_NE(game.Hand().Color("NoticeTop(Clone)/Caption"), before);
  game.Run(2.8);
  EXPECT_FALSE(game.Hand().IsActive("NoticeTop(Clone)"));
}

TEST(HeroNotices, CountEnemiesInARowUntilTheCountIsGone) {
  HeroGame game;
  auto* controller = OptionalServices::GameManager<IGameController>();
  for (int32_t kills = 1; kills <= 3; kills++) {
    controller->AddKill();
    EXPECT_EQ(controller->KillStreak(), kills);
    // A gap of 8.5 seconds still keeps the streak, and each kill starts the time again. After the
    // third, 9.5 seconds without a kill end both notice and streak, so the next kill counts as 1.
    game.Run(8.5);
  }
  EXPECT_TRUE(game.Hand().IsActive("NoticeCombo(Clone)"));
  game.Run(1);
  EXPECT_FALSE(game.Hand().IsActive("NoticeCombo(Clone)"));
  controller->AddKill();
  EXPECT_EQ(controller->KillStreak(), 1);
  controller->AddKill();
}

// Starts each test with no gold, so a balance is just what the coins have paid. The game is a
// member and therefore ready before the constructor's body uses it.
class HeroCoins : public testing::Test {
 protected:
  HeroCoins() { game.Give("resources.gold", 0); }

  // The gold counter on the base page, where the coins fly to. It is looked up on each call, so no
  // pointer to it is kept over a restart.
  engine::Rectangle* Counter() {
    return As<engine::Rectangle>(game.Hand().Find("Base(Clone)/Content/Gold")->transform);
  }

  HeroGame game;
};

TEST_F(HeroCoins, ArePaidWhenTheyLand) {
  const int64_t before = HeroScreens::GameController()->SessionSpawnedCoins();
  auto* gold = New<ReferenceRewardResource>(ReferenceType::Resources, "resources.gold", 2);
  gold->category = "coins";
  // Ten coins are sent, each worth the reward of 2. The balance must grow by 20, but the run
  // counts the coins themselves and grows by 10.
  game.Send(Message::SpawnCoin,
            {Counter(), engine::Vector2(0.5f, 0.5f), engine::Vector2(40, 40), int64_t{10}, gold});
  game.Run(0.2);
  EXPECT_EQ(game.Client().scenes.All<ItemCoin>().size(), 10);
  game.Run(4);
  EXPECT_EQ(game.Client().scenes.All<ItemCoin>().size(), 0);
  EXPECT_EQ(game.Amount("resources.gold"), 20);
  EXPECT_EQ(HeroScreens::GameController()->SessionSpawnedCoins() - before, 10);
}

// The fourfold prize counts them at any moment of a frame.
Routine WatchCoins(std::set<int64_t>* counts) {
  // The loop has no end of its own, so counts must live as long as frames are played with this
  // routine running.
  while (true) {
    // Paid and flying coins are added up once a frame. From a run count of 0, three coins give 0 +
    // 3, 1 + 2, 2 + 1 and 3 + 0, the same sum each time.
    counts->insert(HeroScreens::GameController()->SessionSpawnedCoins() + ItemCoin::GoldInFlight());
    co_await NextFrame();
  }
}

TEST_F(HeroCoins, CountEitherAsFlyingOrAsPaid) {
  auto* gold = ExtensionsBase::GetData<DataResource>(ReferenceType::Resources, "resources.gold");
  auto* panel = game.Client().scenes.First<PanelCoins>();
  // Different waits make the coins land one after another, so the sum is also watched between
  // landings.
  for (const float wait : {0.1f, 0.2f, 0.3f}) {
    ExtensionMethods::Create(UIItemType::ItemCoin, panel->transform,
                             {gold, Counter(), wait, engine::Vector3(0.5f, 0.5f, 0)});
  }
  game.Run(0.4);  // so that each frame moves the coins before it counts them
  std::set<int64_t> counts;
  panel->Start(WatchCoins(&counts));
  game.Run(4);
  EXPECT_EQ(gold->Value(), 3);
  // The set keeps each different sum once. A coin missed or counted twice in a single frame would
  // add a second value.
  EXPECT_EQ(counts.size(), 1u);
}

TEST_F(HeroCoins, AreSavedWhenTheGameEndsOnTheirWay) {
  auto* gold = New<ReferenceRewardResource>(ReferenceType::Resources, "resources.gold", 2);
  gold->category = "coins";
  game.Send(Message::SpawnCoin,
            {Counter(), engine::Vector2(0.5f, 0.5f), engine::Vector2(40, 40), int64_t{10}, gold});
  game.Run(0.2);
  // No coin has landed yet, so all 20 gold after the restart comes from coins that were still
  // flying.
  EXPECT_EQ(game.Amount("resources.gold"), 0);
  game.Restart();
  EXPECT_EQ(game.Amount("resources.gold"), 20);
}

TEST_F(HeroCoins, ArePaidAtTheNextStartWhenTheGameIsKilledOnTheirWay) {
  auto* gold = ExtensionsBase::GetData<DataResource>(ReferenceType::Resources, "resources.gold");
  auto* panel = game.Client().scenes.First<PanelCoins>();
  // The first coin lands within the 2.5 seconds below, while the other two are still waiting for
  // their start.
  for (const float wait : {0.1f, 3.0f, 3.0f}) {
    ExtensionMethods::Create(UIItemType::ItemCoin, panel->transform,
                             {gold, Counter(), wait, engine::Vector3(0.5f, 0.5f, 0)});
  }
  game.Run(2.5);
  EXPECT_EQ(gold->Value(), 1);
  // The first start after the kill pays the two open coins, 1 + 2 = 3. The second must find
  // nothing left to pay, so the balance stays at 3.
  for (int32_t start = 0; start < 2; start++) {
    game.Client().Kill();
    game.Restart();
    EXPECT_EQ(game.Amount("resources.gold"), 3);
  }
}

TEST_F(HeroCoins, ArePaidWhenTheyAreHiddenOnTheirWay) {
  auto* gold = ExtensionsBase::GetData<DataResource>(ReferenceType::Resources, "resources.gold");
  auto* panel = game.Client().scenes.First<PanelCoins>();
  auto* coin = ExtensionMethods::Create<ItemCoin>(UIItemType::ItemCoin, panel->transform,
                                                  {gold, Counter(), 1.0f, engine::Vector3(0.5f, 0.5f, 0)});
  game.Run(0.5);
  EXPECT_EQ(gold->Value(), 0);
  // Hiding pays the coin at once, without a further frame. Destroying it later must not pay it
  // again.
  coin->object->SetActive(false);
  EXPECT_EQ(gold->Value(), 1);
  coin->DestroySelf();
  game.Run(0.1);
  EXPECT_EQ(gold->Value(), 1);

  // A star is paid as well, but it isn't gold of the run.
  const int64_t coins = HeroScreens::GameController()->SessionSpawnedCoins();
  auto* stars = ExtensionsBase::GetData<DataResource>(ReferenceType::Resources, "resources.stars");
  const double owned = stars->Value();
  coin = ExtensionMethods::Create<ItemCoin>(UIItemType::ItemCoin, panel->transform,
                                            {stars, Counter(), 1.0f, engine::Vector3(0.5f, 0.5f, 0)});
  // The star reaches its own resource by the same way, while the count of the run stays as it was.
  coin->object->SetActive(false);
  EXPECT_EQ(stars->Value(), owned + 1);
  EXPECT_EQ(HeroScreens::GameController()->SessionSpawnedCoins(), coins);
}

TEST(HeroBubbles, FollowTheirFigures) {
  HeroGame game;
  auto* figure = engine::SceneObject::Create("Figure");
  figure->transform->SetPosition({-3, 0, 0});
  game.Send(Message::ShowEmotion, {"say_default", figure->transform});
  const auto* bubble = game.Client().scenes.First<ItemTextEmotion>();
  // Read before any frame is played: the bubble must be placed as soon as it is made, or it would
  // jump in its first picture.
  const float place = bubble->rectTransform->AnchoredPosition().x;  // before the first picture
  game.Run(0.02);
  EXPECT_NEAR(bubble->rectTransform->AnchoredPosition().x, place, 5);
  game.Send(Message::ShowEmotion,
            {engine::Resources::Load<engine::Sprite>("UI/Icons/Heart"), figure->transform, 9.0f});
  game.Run(0.1);
  // The text bubble is counted here too, as it is also an ItemEmotion. It goes within about 2
  // seconds, while the heart was given 9.
  EXPECT_EQ(game.Client().scenes.All<ItemEmotion>().size(), 2);
  game.Run(2);
  EXPECT_EQ(game.Client().scenes.All<ItemTextEmotion>().size(), 0);
  // The heart still has most of its 9 seconds left, so only the loss of its figure can remove it.
  engine::Scenes::Destroy(figure);
  game.Run(0.1);
  EXPECT_EQ(game.Client().scenes.All<ItemEmotion>().size(), 0);
}

TEST(HeroBubbles, ThanksReplaceTheCallForHelp) {
  HeroGame game;
  auto* captive = engine::SceneObject::Create("Captive");
  captive->Add<AllyHero>()->thanks = "hero_say_thanks";
  game.Run(0.1);
  // The call for help would last 9 seconds, so it is still showing when the thanks come. A single
  // bubble at the end means that it was replaced and didn't run out.
  game.Send(Message::ShowEmotion, {"hero_say_save_me", captive->transform, 9.0f});
  game.Run(0.1);
  game.Send(Message::Say, {SayTextTypeHero::Thanks});
  game.Run(0.1);
  EXPECT_EQ(game.Client().scenes.All<ItemTextEmotion>().size(), 1);
}

}  // namespace
}  // namespace Morvik
