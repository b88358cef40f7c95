#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include "core/helpers/ExtensionMethods.h"
#include "core/services/OptionalServices.h"
#include "data/profile/IProfileCommon.h"
#include "economy/resources/DataResource.h"
#include "economy/rewards/ReferenceRewardResource.h"
#include "engine/content/Resources.h"
#include "engine/device/Input.h"
#include "engine/graphics/Camera.h"
#include "engine/graphics/Texture.h"
#include "engine/scene/SceneObject.h"
#include "engine/ui/canvas/Canvas.h"
#include "engine/ui/canvas/Image.h"
#include "projects/hero/data/skins/DataUnitHero.h"
#include "projects/hero/data/stages/DataStageHero.h"
#include "projects/hero/enemies/MillHero.h"
#include "projects/hero/player/PlayerHero.h"
#include "projects/hero/screens/HeroScreens.h"
#include "projects/hero/screens/run/ItemCoin.h"
#include "projects/hero/screens/run/ItemEmotion.h"
#include "projects/hero/screens/run/PanelCoins.h"
#include "projects/hero/screens/run/PanelEmotions.h"
#include "projects/hero/world/AllyHero.h"
#include "projects/hero/world/FallingBricksHero.h"
#include "projects/hero/world/IGameController.h"
#include "projects/hero/world/SayTextTypeHero.h"
#include "projects/hero/world/StageCheckPoint.h"
#include "projects/hero/world/StageController.h"
#include "screens/hud/BattleResult.h"
#include "tests/projects/hero/HeroGame.h"
#include "tests/support/MessageRecorder.h"
#include "tests/support/RunUntil.h"
#include "tests/support/ServiceRecorders.h"
#include "ui/lists/UIItemType.h"
#include "ui/pages/IUI.h"
#include "world/cameras/IMainCamera.h"

namespace Morvik {
namespace {

constexpr const char* deathWindow = "Continue(Clone)/Window/";

Page PageNow() { return BehaviourBase::UI()->CurrentPage(); }

// Clicks count only after the first second.
void OpenDeathPage(HeroGame& game, const Params& payload = {}) {
  game.Open(Page::BattleContinue, payload);
  game.Run(0.5);
}

TEST(HeroDeathPage, CountsDownToTheEndOfTheRun) {
  HeroGame game;
  game.Open(Page::BattleContinue, {int64_t{5}});
  EXPECT_EQ(game.Hand().Text(std::string(deathWindow) + "Clock"), "4");
  game.Run(3.9);
  EXPECT_EQ(PageNow(), Page::BattleContinue);
  game.Run(1);
  EXPECT_EQ(PageNow(), Page::Fail);

  // Clicks at once are still meant for the run, later ones take a second each.
  game.Open(Page::BattleContinue, {int64_t{9}});
  for (const char* button : {"Clock", "Watch"}) game.Hand().Click(std::string(deathWindow) + button);
  game.Run(0.8);
  EXPECT_ANY_THROW(game.Hand().Click(std::string(deathWindow) + "Home"));  // it comes later
  EXPECT_EQ(game.Hand().Text(std::string(deathWindow) + "Clock"), "7");
  for (int32_t i = 0; i < 3; i++) game.Hand().Click(std::string(deathWindow) + "Clock");
  game.Run(5.2);
  EXPECT_EQ(PageNow(), Page::Fail);
}

TEST(HeroDeathPage, TellsHowToEscapeNextTime) {
  HeroGame game;
  auto* hero = game.Client().scenes.First<HERO::PlayerHero>();
  struct Case {
    DeathType cause;
    int32_t taps;  // in the air before it
    const char* advice;
  };
  constexpr Case cases[] = {{DeathType::Fly, 3, "Quick clicks in the air keep you up."},
                            {DeathType::Fly, 4, "Land more often, or you will fall."},
                            {DeathType::HitMill, 4, "Low under the sails: 3 quick dashes."}};
  for (const auto& [cause, taps, advice] : cases) {
    HeroGame::Stages()->SetCurrentStage(1);
    game.Send(Message::Reload);
    game.Run(0.7);
    game.Send(Message::ToBattle);
    RunUntil(game.Client(), "the hero is shown", [&] { return hero->CanMove(); });
    for (int32_t tap = 0; tap < taps; tap++) hero->PerformMovement();
    hero->Die(false, cause);
    RunUntil(game.Client(), "the page is open", [] { return PageNow() == Page::BattleContinue; });
    EXPECT_EQ(game.Hand().Text(std::string(deathWindow) + "Advice"), advice);
    game.Open(Page::Fail);
    EXPECT_EQ(game.Hand().Text("Fail(Clone)/Window/Advice"), advice);
  }
}

// Every other time, so that he also learns how to pass.
TEST(HeroDeathPage, RemindsOfAShieldThatWasNotInHand) {
  HeroGame game;
  auto* hero = game.Client().scenes.First<HERO::PlayerHero>();
  HeroGame::Stages()->SetCurrentStage(1);
  for (const char* advice : {"Hold your shield: it takes one hit.", "Low under the sails: 3 quick dashes."}) {
    game.Send(Message::Reload);
    game.Run(0.7);
    game.Send(Message::ToBattle);
    RunUntil(game.Client(), "the hero is shown", [&] { return hero->CanMove(); });
    for (const char* weapon : {"weapon.shield", "weapon.bow"}) hero->DataWeapons()->IncrementGrade(weapon, 1);
    hero->Die(false, DeathType::HitMill);
    RunUntil(game.Client(), "the page is open", [] { return PageNow() == Page::BattleContinue; });
    EXPECT_EQ(game.Hand().Text(std::string(deathWindow) + "Advice"), advice);
  }
}

TEST(HeroDeathPage, TellsAMillInAGapFromOneOnTheGround) {
  HeroGame game;
  auto* hero = game.Client().scenes.First<HERO::PlayerHero>();
  struct Case {
    int64_t stage;
    float place;  // of the hero, above the axis
    const char* advice;
  };
  constexpr Case cases[] = {{1, 2, "High over the sails: 2 quick dashes."},
                            {3, -2, "Low under the sails: 3 quick dashes."}};
  for (const auto& [stage, place, advice] : cases) {
    HeroGame::Stages()->SetCurrentStage(stage);
    game.Send(Message::Reload);
    game.Run(0.7);
    game.Send(Message::ToBattle);
    RunUntil(game.Client(), "the hero is shown", [&] { return hero->CanMove(); });
    for (const MillHero* mill : game.Client().scenes.All<MillHero>()) {
      const engine::Vector3 axis = mill->transform->Position();
      if ((axis.y < 0) == (place > 0)) hero->transform->SetPosition(axis + engine::Vector3::Up() * place);
    }
    RunUntil(game.Client(), "the page is open", [] { return PageNow() == Page::BattleContinue; });
    EXPECT_EQ(game.Hand().Text(std::string(deathWindow) + "Advice"), advice);
  }
}

TEST(HeroDeathPage, TellsWhoStayedOnBricksThatTheyFall) {
  HeroGame game;
  auto* hero = game.Client().scenes.First<HERO::PlayerHero>();
  HeroGame::Stages()->SetCurrentStage(2);
  game.Send(Message::Reload);
  game.Run(0.7);
  game.Send(Message::ToBattle);
  RunUntil(game.Client(), "the hero is shown", [&] { return hero->CanMove(); });
  const auto* bricks = game.Client().scenes.First<FallingBricksHero>();
  hero->transform->SetPosition(bricks->transform->Position() + engine::Vector3::Up());
  RunUntil(game.Client(), "the page is open", [] { return PageNow() == Page::BattleContinue; });
  EXPECT_EQ(game.Hand().Text(std::string(deathWindow) + "Advice"), "Bricks soon fall: dash on at once.");
}

TEST(HeroDeathPage, TellsWhoWasStoppedOverAGap) {
  HeroGame game;
  auto* hero = game.Client().scenes.First<HERO::PlayerHero>();
  HeroGame::Stages()->SetCurrentStage(1);
  struct Case {
    bool hasShield;  // with it he isn't thrown back, but falls where he is
    bool hasLanded;
  };
  for (const auto& [hasShield, hasLanded] : {Case{false, false}, {true, false}, {false, true}}) {
    game.Send(Message::Reload);
    game.Run(0.7);
    game.Send(Message::ToBattle);
    RunUntil(game.Client(), "the hero is shown", [&] { return hero->CanMove(); });
    hero->transform->Move({0, 4, 0});
    game.Run(0.1);
    if (hasShield) hero->ApplyBonus(WeaponHeroType::Shield, false);
    hero->OnHitEnemyInFront(false);
    if (hasLanded) game.Run(2);
    hero->transform->SetPosition({7.2f, -2, 0});  // in the first gap
    RunUntil(game.Client(), "the page is open", [] { return PageNow() == Page::BattleContinue; });
    EXPECT_EQ(
        game.Hand().Text(std::string(deathWindow) + "Advice"),
        hasLanded ? "Quick clicks in the air keep you up." : "A foe stopped you: pass above or below it.");
  }
}

TEST(HeroDeathPage, SaysWhetherTheRunGoesOnFromAFlag) {
  HeroGame game;
  auto* hero = game.Client().scenes.First<HERO::PlayerHero>();
  HeroGame::Stages()->SetCurrentStage(2);
  for (const std::string& text : {std::string("Go on"), std::string("Go on from the flag")}) {
    game.Send(Message::Reload);
    game.Run(0.7);
    game.Send(Message::ToBattle);
    RunUntil(game.Client(), "the hero is shown", [&] { return hero->CanMove(); });
    const engine::Vector3 flag = hero->StageController()->GetPoint(0)->Position();
    if (text.ends_with("flag")) hero->transform->SetPosition(flag + engine::Vector3::Right());
    game.Run(0.1);
    hero->Die(false, DeathType::HitMill);
    RunUntil(game.Client(), "the page is open", [] { return PageNow() == Page::BattleContinue; });
    EXPECT_EQ(game.Hand().Text(std::string(deathWindow) + "Watch/Caption"), text);
  }
}

TEST(HeroDeathPage, RevivesForTheFirstAdvertOnly) {
  HeroGame game;
  auto* ads = ServiceRecorder::Add<AdsRecorder>();
  MessageRecorder messages(StaticType::UI);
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
  game.Run(20);
  EXPECT_EQ(PageNow(), Page::BattleContinue);
  ads->Finish(false);  // he has closed it too early
  game.Run(4);
  EXPECT_EQ(PageNow(), Page::Fail);

  // The run has been left meanwhile.
  OpenDeathPage(game);
  game.Hand().Click(std::string(deathWindow) + "Watch");
  game.Run(0.3);
  ASSERT_TRUE(ads->IsShowing());
  game.Send(Message::Reload);
  game.Open(Page::Base);
  ads->Finish(true);
  EXPECT_EQ(messages.Count(Message::RespawnRequest), 0);
}

TEST(HeroResultPage, OffersTheRewardOnceOrFourTimes) {
  HeroGame game;
  auto* ads = ServiceRecorder::Add<AdsRecorder>();
  auto* analytics = ServiceRecorder::Add<AnalyticsRecorder>();
  MessageRecorder messages(StaticType::UI);
  const std::pair<const char*, int64_t> ways[] = {{"Continue", 1}, {"Fourfold", 4}};
  for (const auto& [button, times] : ways) {
    HeroScreens::GameController()->SetSessionSpawnedCoins(1234);
    game.Open(Page::Result);
    EXPECT_EQ(game.Hand().Text("Result(Clone)/Coins/Amount"), "1,234");
    EXPECT_EQ(game.Hand().Text("Result(Clone)/Fourfold/Amount"), "4,936");
    messages.Clear();
    analytics->Take();
    game.Hand().Click(std::string("Result(Clone)/") + button);
    game.Hand().Click(std::string("Result(Clone)/") + button);
    game.Run(0.3);
    EXPECT_EQ(messages.Count(Message::ChainRewardReady), 1);
    EXPECT_EQ(messages.Last(Message::ChainRewardReady).Get<int64_t>(), times - 1);
    EXPECT_EQ(messages.Count(Message::Result), 0);
    game.Run(static_cast<double>(times));
    EXPECT_EQ(messages.Last(Message::Result).Get<BattleResult>(), BattleResult::Victory);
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

TEST(HeroHud, ShowsTheWeaponsOnceHeHasOne) {
  HeroGame game;
  game.Send(Message::ToBattle);
  game.Run(1.5);
  EXPECT_FALSE(game.Hand().IsActive("Battle(Clone)/Content/Weapons"));
  game.Units()->Current()->Weapons()->IncrementGrade("weapon.bow", 1);
  EXPECT_TRUE(game.Hand().IsActive("Battle(Clone)/Content/Weapons"));
}

TEST(HeroHud, DashesWhenTheWeaponInHandIsClicked) {
  HeroGame game;
  constexpr const char* shield = "Battle(Clone)/Content/Weapons/ItemWeaponHero(Clone)";
  auto* hero = game.Client().scenes.First<HERO::PlayerHero>();
  game.Send(Message::ToBattle);
  game.Run(1.5);
  for (const char* weapon : {"weapon.shield", "weapon.bow"})
    game.Units()->Current()->Weapons()->IncrementGrade(weapon, 1);
  ASSERT_EQ(hero->CurrentBonus(), WeaponHeroType::Bow);
  game.Run(0.1);  // the row has come into view
  game.Hand().Click(shield);
  EXPECT_EQ(hero->CurrentPower(), 100);
  game.Run(0.5);
  ASSERT_EQ(hero->CurrentBonus(), WeaponHeroType::Shield);
  game.Client().Of<engine::Input>().BeginTouch(0, game.Hand().Position(shield));
  game.Hand().Frame();
  EXPECT_LT(hero->CurrentPower(), 100);
}

TEST(HeroHud, HidesTheWeaponsOfADeadHero) {
  HeroGame game;
  constexpr const char* row = "Battle(Clone)/Content/Weapons";
  auto* hero = game.Client().scenes.First<HERO::PlayerHero>();
  HeroGame::Stages()->SetCurrentStage(1);
  game.Send(Message::ToBattle);
  RunUntil(game.Client(), "the hero is shown", [&] { return hero->CanMove(); });
  game.Units()->Current()->Weapons()->IncrementGrade("weapon.bow", 1);
  hero->Die(false, DeathType::Fly);
  EXPECT_FALSE(game.Hand().IsActive(row));
  RunUntil(game.Client(), "the page is open", [] { return PageNow() == Page::BattleContinue; });
  game.Send(Message::RespawnRequest);
  RunUntil(game.Client(), "the hero is shown", [&] { return hero->CanMove(); });
  EXPECT_TRUE(game.Hand().IsActive(row));
}

TEST(HeroHud, EscapePausesTheRunAndGoesOnWithIt) {
  HeroGame game;
  game.Send(Message::ToBattle);
  game.Run(1.5);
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
  EXPECT_TRUE(game.Units()->Pay(BehaviourBase::Payer(), game.Units()->GetById(3)));
  const auto* mark = game.Hand().Get<engine::Image>("Battle(Clone)/Content/Way/Progress/Handle");
  EXPECT_EQ(mark->Sprite(), engine::Resources::Load<engine::Sprite>("UI/Skins/Frost_"));
}

TEST(HeroNotices, ComeAfreshAndGoByThemselves) {
  HeroGame game;
  const auto combo = [&](int32_t value) {
    game.Send(Message::InformerShow, {Page::ComboInfo, value});
    game.Run(0.1);
    return game.Hand().Text("NoticeCombo(Clone)/Amount");
  };
  EXPECT_EQ(combo(2), "2");
  game.Run(8);
  EXPECT_EQ(combo(3), "3");
  game.Run(8);
  EXPECT_TRUE(game.Hand().IsActive("NoticeCombo(Clone)"));
  game.Run(1.2);
  EXPECT_FALSE(game.Hand().IsActive("NoticeCombo(Clone)"));

  game.Send(Message::InformerShow, {Page::NewTop});
  game.Run(0.1);
  const engine::Color before = game.Hand().Color("NoticeTop(Clone)/Caption");
  game.Run(0.4);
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
    game.Run(8.5);
  }
  EXPECT_TRUE(game.Hand().IsActive("NoticeCombo(Clone)"));
  game.Run(1);
  EXPECT_FALSE(game.Hand().IsActive("NoticeCombo(Clone)"));
  controller->AddKill();
  EXPECT_EQ(controller->KillStreak(), 1);
  controller->AddKill();
  game.Run(0.1);
  EXPECT_TRUE(game.Hand().IsActive("NoticeCombo(Clone)"));
  game.Client().scenes.First<HERO::PlayerHero>()->Die(false, DeathType::Fly);
  game.Run(0.1);
  EXPECT_FALSE(game.Hand().IsActive("NoticeCombo(Clone)"));
}

class HeroCoins : public testing::Test {
 protected:
  HeroCoins() { game.Give("resources.gold", 0); }

  engine::Rectangle* Counter() {
    return As<engine::Rectangle>(game.Hand().Find("Base(Clone)/Content/Gold")->transform);
  }

  HeroGame game;
};

TEST_F(HeroCoins, ArePaidWhenTheyLand) {
  const int64_t before = HeroScreens::GameController()->SessionSpawnedCoins();
  auto* gold = New<ReferenceRewardResource>(ReferenceType::Resources, "resources.gold", 2);
  gold->category = "coins";
  game.Send(Message::SpawnCoin,
            {Counter(), engine::Vector2(0.5f, 0.5f), engine::Vector2(40, 40), int64_t{10}, gold});
  game.Run(0.2);
  EXPECT_EQ(game.Client().scenes.All<ItemCoin>().size(), 10);
  game.Run(4);
  EXPECT_EQ(game.Client().scenes.All<ItemCoin>().size(), 0);
  EXPECT_EQ(game.Amount("resources.gold"), 20);
  EXPECT_EQ(HeroScreens::GameController()->SessionSpawnedCoins() - before, 10);
}

TEST_F(HeroCoins, AreSavedWhenTheGameEndsOnTheirWay) {
  auto* gold = New<ReferenceRewardResource>(ReferenceType::Resources, "resources.gold", 2);
  gold->category = "coins";
  game.Send(Message::SpawnCoin,
            {Counter(), engine::Vector2(0.5f, 0.5f), engine::Vector2(40, 40), int64_t{10}, gold});
  game.Run(0.2);
  EXPECT_EQ(game.Amount("resources.gold"), 0);
  game.Restart();
  EXPECT_EQ(game.Amount("resources.gold"), 20);
}

TEST_F(HeroCoins, ArePaidAtTheNextStartWhenTheGameIsKilledOnTheirWay) {
  auto* gold = ExtensionsBase::GetData<DataResource>(ReferenceType::Resources, "resources.gold");
  auto* panel = game.Client().scenes.First<PanelCoins>();
  for (const float wait : {0.1f, 3.0f, 3.0f}) {
    ExtensionMethods::Create(UIItemType::ItemCoin, panel->transform,
                             {gold, Counter(), wait, engine::Vector3(0.5f, 0.5f, 0)});
  }
  game.Run(2.5);
  EXPECT_EQ(gold->Value(), 1);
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
  const float place = bubble->rectTransform->AnchoredPosition().x;  // before the first picture
  game.Run(0.02);
  EXPECT_NEAR(bubble->rectTransform->AnchoredPosition().x, place, 5);
  game.Send(Message::ShowEmotion,
            {engine::Resources::Load<engine::Sprite>("UI/Icons/Heart"), figure->transform, 9.0f});
  game.Run(0.1);
  EXPECT_EQ(game.Client().scenes.All<ItemEmotion>().size(), 2);
  game.Run(2);
  EXPECT_EQ(game.Client().scenes.All<ItemTextEmotion>().size(), 0);
  engine::Scenes::Destroy(figure);
  game.Run(0.1);
  EXPECT_EQ(game.Client().scenes.All<ItemEmotion>().size(), 0);
}

TEST(HeroBubbles, AreNotCutOffAtTheEdgeOfTheScreen) {
  HeroGame game;
  game.Open(Page::Result);
  auto* figure = engine::SceneObject::Create("Figure");
  const auto* camera = OptionalServices::MainCamera()->Camera();
  for (const float place : {0.01f, 0.5f, 0.99f}) {
    figure->transform->SetPosition(camera->ViewportToWorld({place, 0.5f, 10}));
    game.Send(Message::ShowEmotion, {true});
    game.Send(Message::ShowEmotion, {"say_default", figure->transform});
    game.Run(0.1);
    const engine::Rectangle* bubble = game.Client().scenes.First<ItemTextEmotion>()->rectTransform;
    const float left = bubble->AnchoredPosition().x + bubble->Area().x, edge = bubble->Outer()->Size().x / 2;
    EXPECT_GE(left, -edge) << place;
    EXPECT_LE(left + bubble->Size().x, edge) << place;
  }
}

TEST(HeroBubbles, TurnBackWhenTheirFigureHasLeftTheEdge) {
  HeroGame game;
  game.Open(Page::Result);
  auto* figure = engine::SceneObject::Create("Figure");
  const auto* camera = OptionalServices::MainCamera()->Camera();
  const auto walkTo = [&](float place) {
    figure->transform->SetPosition(camera->ViewportToWorld({place, 0.5f, 10}));
    game.Run(0.1);
  };
  walkTo(0.95f);
  game.Send(Message::ShowEmotion, {"say_default", figure->transform, 9.0f});
  const auto* bubble = game.Client().scenes.First<ItemTextEmotion>();
  const auto offset = [&] {  // of its middle from its figure
    const engine::Rectangle* place = bubble->rectTransform;
    const float figureX =
        (camera->WorldToViewport(figure->transform->Position()).x - 0.5f) * place->Outer()->Size().x;
    return place->AnchoredPosition().x + place->Area().x + place->Size().x / 2 - figureX;
  };
  game.Run(0.1);
  EXPECT_LT(offset(), 0);
  EXPECT_EQ(bubble->bubleImage->Sprite(), bubble->rightBubleSprite);
  walkTo(0.4f);
  EXPECT_GT(offset(), 0);
  EXPECT_EQ(bubble->bubleImage->Sprite(), bubble->leftBubleSprite);
}

// Above him or ahead of him they would hide him, or what he is about to meet.
TEST(HeroBubbles, StandBehindAHeroInPlay) {
  HeroGame game;
  auto* hero = game.Client().scenes.First<HERO::PlayerHero>();
  HeroGame::Stages()->SetCurrentStage(1);
  game.Send(Message::Reload);
  game.Run(0.7);
  game.Send(Message::ToBattle);
  RunUntil(game.Client(), "the hero is shown", [&] { return hero->CanMove(); });
  const auto* camera = OptionalServices::MainCamera()->Camera();
  auto* figure = engine::SceneObject::Create("Figure");
  for (const float ahead : {-2.0f, 0.0f, 8.0f}) {
    figure->transform->SetPosition(hero->transform->Position() + engine::Vector3{ahead, 0, 0});
    game.Send(Message::ShowEmotion, {true});
    game.Send(Message::ShowEmotion, {"say_default", figure->transform});
    for (int32_t frame = 0; frame < 50; frame++) {  // a whole bounce
      game.Hand().Frame();
      // The hero himself may speak up meanwhile, which ends the other's words.
      auto* words = game.Client().scenes.First<ItemTextEmotion>();
      ASSERT_TRUE(words);
      const engine::Rectangle* bubble = words->rectTransform;
      const engine::Vector3 back = hero->transform->Position() + engine::Vector3::Left() * 0.4f;
      const float room = camera->WorldToViewport(back).x * bubble->Outer()->Size().x;
      const float left = bubble->AnchoredPosition().x + bubble->Outer()->Size().x / 2;
      EXPECT_GT(left + bubble->Area().x, 0);
      EXPECT_LT(left + bubble->Area().x + bubble->Size().x, room) << ahead;
    }
  }
}

TEST(HeroBubbles, LieAboveTheCoinsOfARunAndBelowThePagesThatInterruptIt) {
  HeroGame game;
  const auto order = [&](const auto* panel) {
    return panel->object->template Get<engine::Canvas>()->sortingOrder;
  };
  const auto* bubbles = game.Client().scenes.First<PanelEmotions>();
  const auto* coins = game.Client().scenes.First<PanelCoins>();
  EXPECT_LT(order(bubbles), 0);
  for (const Page page : {Page::GameMode, Page::Cutscene, Page::Result}) {
    game.Open(page);
    EXPECT_GT(order(bubbles), order(coins));
  }
  for (const Page page : {Page::FastMenu, Page::BattleContinue}) {
    game.Open(page);
    EXPECT_LT(order(bubbles), 0);
    EXPECT_LT(order(coins), 0) << "none hides the page";
  }
  game.Open(Page::Result);
  EXPECT_GT(order(coins), 0) << "they fly from its button to the counter";
}

TEST(HeroBubbles, ThanksReplaceTheCallForHelp) {
  HeroGame game;
  auto* captive = engine::SceneObject::Create("Captive");
  captive->Add<AllyHero>()->thanks = "hero_say_thanks";
  game.Run(0.1);
  game.Send(Message::ShowEmotion, {"hero_say_save_me", captive->transform, 9.0f});
  game.Run(0.1);
  game.Send(Message::Say, {SayTextTypeHero::Thanks});
  game.Run(0.1);
  EXPECT_EQ(game.Client().scenes.All<ItemTextEmotion>().size(), 1);
}

}  // namespace
}  // namespace Morvik
