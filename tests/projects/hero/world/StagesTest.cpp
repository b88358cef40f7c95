/*
 * Plays the stages of the hero game from the first flag to the captive: where he respawns, whether
 * chests and gaps suit the length of a dash, and that a win counts and pays exactly once. Begin
 * chooses a stage, has it built and waits until the hero can move; Put then sets him where a test
 * needs him, often beside the last island, to save the way there. From the win on, the tests
 * follow the current page, over Result to Base, and compare the resources with those noted before.
 */
#include <gtest/gtest.h>

#include <cmath>
#include <map>

#include "core/services/OptionalServices.h"
#include "engine/physics/BoxCollider2D.h"
#include "engine/scene/Scenes.h"
#include "projects/hero/data/stages/DataStageHero.h"
#include "projects/hero/player/PlayerHero.h"
#include "projects/hero/world/AllyHero.h"
#include "projects/hero/world/ChestHero.h"
#include "projects/hero/world/ICameraController.h"
#include "projects/hero/world/IGameController.h"
#include "projects/hero/world/LevelControllerHero.h"
#include "projects/hero/world/StageCheckPoint.h"
#include "projects/hero/world/StageController.h"
#include "projects/hero/world/Tags.h"
#include "tests/projects/hero/HeroGame.h"
#include "tests/support/MessageRecorder.h"
#include "tests/support/RunUntil.h"
#include "tests/support/ServiceRecorders.h"
#include "ui/pages/IUI.h"

namespace Morvik {

namespace {

class HeroStagesTest : public testing::Test {
 protected:
  HeroStagesTest() : hero(game.Client().scenes.First<HERO::PlayerHero>()) {}

  // The stage has to be chosen before Reload, which builds the current one, and the battle starts
  // only after that. Stages count from 0, so 1 is the second; the messages of the tests print
  // stage + 1.
  void Begin(int64_t stage) {
    HeroGame::Stages()->SetCurrentStage(stage);
    game.Send(Message::Reload);
    game.Run(0.7);
    game.Send(Message::ToBattle);
    RunUntil(game.Client(), "the hero is shown", [&] { return hero->CanMove(); });
  }
  // Looked up anew at each call, because a reload puts another stage in place of the old one. Do
  // not keep the result across Begin.
  StageController* Stage() { return game.Client().scenes.First<LevelControllerHero>()->Stage(); }
  void Put(const engine::Vector3& place) {
    hero->transform->SetPosition(place);
    // The triggers notice his new place only while the game runs.
    game.Run(0.1);
  }

  HeroGame game;
  HERO::PlayerHero* hero;
};

}  // namespace

TEST_F(HeroStagesTest, BringTheHeroBackToAFlagAndTheLaterOnesToTheNext) {
  for (int64_t stage = 1; stage < std::ssize(HeroGame::Stages()->Items()); stage++) {
    SCOPED_TRACE(stage);
    Begin(stage);
    // Where he has to respawn at the moment. Before the first flag that is the start.
    engine::Vector3 passed = Stage()->StartCheckPoint()->Position();
    for (const auto& [order, point] : Stage()->Points()) {
      // Still 1.2 short of the flag, so the earlier place must hold.
      Put(point->Position() + engine::Vector3{-1.2f, 2, 0});
      EXPECT_EQ(hero->LastRespawnPosition(), passed);
      Put(point->Position() + engine::Vector3{0, 2, 0});
      EXPECT_TRUE(point->Activated());
      // Stage 1 brings him back to the flag he has touched, later stages to the one after it.
      // There NextCheckPoint is followed for the last point too, so that one needs a successor as
      // well.
      passed = (stage < 2 ? point.Get() : point->NextCheckPoint())->Position();
      EXPECT_EQ(hero->LastRespawnPosition(), passed);
    }
  }
}

// Only signs and the captive speak.
TEST_F(HeroStagesTest, HaveNoSignsForBeginnersWhenTheyComeAgain) {
  const int64_t count = std::ssize(HeroGame::Stages()->Items());
  // Numbers past the end of the list mean another round through the same stages: with 10 of them
  // these would be 10 to 19.
  for (int64_t stage = count; stage < 2 * count; stage++) {
    HeroGame::Stages()->SetCurrentStage(stage);
    game.Send(Message::Reload);
    game.Run(0.1);
    // The captive sits below the StageController. A speaker elsewhere under the root is a sign for
    // beginners, and fails.
    for (AllyHero* speaker : Stage()->transform->Root()->object->GetAllBelow<AllyHero>())
      EXPECT_NE(speaker->object->GetAbove<StageController>(), nullptr)
          << HeroGame::Stages()->Current()->ReferenceId() << ": "
          << speaker->transform->Parent()->object->name;
  }
}

// Or the dashes behind a chest would end in the gaps.
TEST_F(HeroStagesTest, HaveChestsThatThrowHimBackToAPlaceToLand) {
  constexpr float dash = 3;
  for (int64_t stage = 1; stage < 10; stage++) {
    Begin(stage);
    const float start = Stage()->StartCheckPoint()->Position().x;
    for (ChestHero* chest : Stage()->transform->Root()->object->GetAllBelow<ChestHero>()) {
      const engine::Vector3 place = chest->transform->Position();
      // Whole dashes that still end before the chest, so that the next one runs into it. For a
      // chest 10 from the start, ceil(10 / 3) - 1 = 3 puts him at 9; for one at exactly 9 it is 2,
      // and he starts from 6.
      const float dashes = std::ceil((place.x - start) / dash) - 1;
      hero->transform->SetPosition({start + dashes * dash, place.y + 0.9f, 0});
      hero->PerformMovement();
      game.Run(0.5);
      const float landed = (hero->transform->Position().x - start) / dash;
      // Measured in dashes, so 0.2 allows 0.6 to either side. Landing 6.5 from the start gives
      // 2.17 and passes; 7 gives 2.33 and fails.
      EXPECT_NEAR(landed, std::round(landed), 0.2f) << "stage " << stage + 1 << ", at " << place.x - start;
    }
  }
}

// The hero falls ever faster between two clicks: with 0.4 s between them he keeps up for two dashes, and for
// a third only if he comes down 3 m lower.
TEST_F(HeroStagesTest, LetSlowClickersAcrossEachGap) {
  constexpr float dash = 3;
  for (int64_t stage = 1; stage < std::ssize(HeroGame::Stages()->Items()); stage++) {
    HeroGame::Stages()->SetCurrentStage(stage);
    game.Send(Message::Reload);
    game.Run(0.1);
    const float start = Stage()->StartCheckPoint()->Position().x;
    // Whole dashes from the start to the last island, where the stage's own transform stands. The
    // cast cuts off the rest: 100 would give 33.
    const int32_t last = static_cast<int32_t>((Stage()->transform->Position().x - start) / dash);
    std::map<int32_t, float> tops;  // of the ground after so many dashes
    for (auto* box : Stage()->transform->Root()->object->GetAllBelow<engine::BoxCollider2D>()) {
      if (box->object->tag != Tags::ISLAND_TAG && box->object->tag != Tags::FALLING_BRICKS_TAG) continue;
      const engine::Vector3 middle = box->transform->PointToWorld(engine::Vector3::From(box->Offset()));
      const engine::Vector2 half = box->Size() / 2;
      for (int32_t dashes = 0; dashes <= last; dashes++) {
        // A box bears him after so many dashes if that point lies within its width, edges
        // included. One that is 4 wide with its middle 10 from the start reaches from 8 to 12, and
        // so holds dashes 3 and 4.
        if (std::abs(start + dashes * dash - middle.x) > half.x) continue;
        const float top = middle.y + half.y;
        // Where boxes overlap, the highest top counts. The right side is evaluated before the left
        // one creates the entry, so contains still tells whether there was a top; a plain maximum
        // with a new entry's 0 would hide ground below 0.
        tops[dashes] = tops.contains(dashes) ? std::max(tops[dashes], top) : top;
      }
    }
    // Also keeps the loop below from stepping past the end of an empty map.
    ASSERT_GT(tops.size(), 10u);
    for (auto next = std::next(tops.begin()); next != tops.end(); next++) {
      const auto [from, height] = *std::prev(next);
      const int32_t dashes = next->first - from;
      // The map is sorted, so neighbours are the two sides of a gap. Ground at 4 and 6 is two
      // dashes apart and passes; 4 and 7 passes only if it drops by 3 or more, say from 5 to 2; 4
      // and 8 fails at any height.
      EXPECT_TRUE(dashes <= 2 || (dashes == 3 && height - next->second >= 3))
          << "stage " << stage + 1 << ", at " << from * dash << ": " << dashes << " dashes";
    }
  }
}

TEST_F(HeroStagesTest, ADeadHeroReachesNoCheckpoint) {
  Begin(1);
  Put(Stage()->GetPoint(1)->Position());
  const engine::Vector3 reached = hero->LastRespawnPosition();
  hero->OnHitByMill();
  ASSERT_TRUE(hero->IsDead());
  auto* controller = OptionalServices::GameManager<IGameController>();
  // Set by hand, so that the last line can tell whether the second flag has cleared it.
  controller->SetAfterRespawn(true);
  Put(Stage()->GetPoint(2)->Position());
  EXPECT_FALSE(Stage()->GetPoint(2)->Activated());
  EXPECT_EQ(hero->LastRespawnPosition(), reached);
  EXPECT_TRUE(controller->AfterRespawn());
}

TEST_F(HeroStagesTest, AreWonOnceHoweverOftenTheLastIslandIsTouched) {
  Begin(1);
  const double gold = HeroGame::Amount("resources.gold");
  const double stars = HeroGame::Amount("resources.stars");
  MessageRecorder messages(StaticType::UI);
  const engine::Vector3 goal = Stage()->transform->Position();
  Put(goal + engine::Vector3{-4, 1, 0});
  // Leaves the last island and comes back three times, each of which touches it anew.
  for (int32_t contact = 0; contact < 3; contact++) {
    game.Run(0.1);
    Put(goal + engine::Vector3{-12, 3, 0});
    Put(goal + engine::Vector3{-3, 1, 0});
  }
  // Shows that the touch was reported repeatedly. Without that, the single step from stage 1 to 2
  // would prove nothing.
  EXPECT_GT(messages.Count(Message::BossDie), 1);
  EXPECT_EQ(HeroGame::Stages()->CurrentStage(), 2);

  RunUntil(
      game.Client(), "he has reached the captive",
      [&] { return BehaviourBase::UI()->CurrentPage() == Page::Result; }, 15);
  EXPECT_LT(std::abs(hero->transform->Position().x - Stage()->salvableUnit->transform->Position().x), 1.5f);
  game.Run(5);  // the coins fly
  EXPECT_EQ(HeroGame::Amount("resources.gold"), gold + 60);
  EXPECT_EQ(HeroGame::Amount("resources.stars"), stars + 2);

  // The page leads on to the hub, beside which the next stage lies.
  game.Hand().Click("Result(Clone)/Continue");
  RunUntil(
      game.Client(), "the hub is open", [&] { return BehaviourBase::UI()->CurrentPage() == Page::Base; }, 15);
  game.Run(1);
  EXPECT_EQ(HeroGame::Stages()->CurrentStage(), 2);
  // The way to the hub must not pay a second time.
  EXPECT_EQ(HeroGame::Amount("resources.gold"), gold + 60);
  EXPECT_EQ(game.Client().scenes.All<StageController>().size(), 1u);
  EXPECT_EQ(game.Client().clock.Scale(), 1);
}

TEST_F(HeroStagesTest, EndBesideTheCaptiveOnASlowDeviceToo) {
  Begin(1);
  Put(Stage()->transform->Position() + engine::Vector3{-4, 1, 0});
  const engine::SceneObject* cage = Stage()->salvableUnit->GetBelow<AllyHero>()->cage;
  EXPECT_TRUE(cage->IsActive()) << "until he stands beside it";
  // Steps this long could carry him past the captive, yet he has to stop 1 before it, within 0.05.
  // The 100 frames allowed come to 15 s, the limit that the other tests give to this walk.
  game.Hand().frameTime = 0.15;
  for (int32_t frame = 0; BehaviourBase::UI()->CurrentPage() != Page::Result && frame < 100; frame++)
    game.Hand().Frame();
  EXPECT_NEAR(Stage()->salvableUnit->transform->Position().x - hero->transform->Position().x, 1, 0.05f);
  EXPECT_FALSE(cage->IsActive());
}

TEST_F(HeroStagesTest, PayOnceHoweverTheGameEndsAfterTheWin) {
  for (const bool isKilled : {false, true}) {
    for (const Page page : {Page::Cutscene, Page::Result}) {
      SCOPED_TRACE(std::string(isKilled ? "killed" : "closed") +
                   (page == Page::Result ? " at the end" : " early"));
      // The round before ended with restarts, after which the old pointer no longer leads to the
      // hero in play.
      hero = game.Client().scenes.First<HERO::PlayerHero>();
      Begin(1);
      const double gold = HeroGame::Amount("resources.gold");
      const double stars = HeroGame::Amount("resources.stars");
      Put(Stage()->transform->Position() + engine::Vector3{-4, 1, 0});
      RunUntil(
          game.Client(), "the page is there", [&] { return BehaviourBase::UI()->CurrentPage() == page; }, 15);
      game.Run(0.3);
      // The first restart comes between the win and the hub, the second after it. Neither may pay
      // again, lose the pay or move the stage on.
      for (const char* occasion : {"on the way", "in the hub"}) {
        if (isKilled) game.Client().Kill();
        game.Restart();
        EXPECT_EQ(HeroGame::Stages()->CurrentStage(), 2) << occasion;
        EXPECT_EQ(HeroGame::Amount("resources.gold"), gold + 60) << occasion;
        EXPECT_EQ(HeroGame::Amount("resources.stars"), stars + 2) << occasion;
      }
    }
  }
}

TEST_F(HeroStagesTest, PayFourfoldHoweverFewCoinsHaveLanded) {
  // Its adverts stay open until Finish is called, so the test decides when the reward is due.
  auto* ads = ServiceRecorder::Add<AdsRecorder>();
  // Two moments of the coins' flight. Both must end at four times 60, with the coins that have
  // already landed included and not added on top.
  for (const double secondsLater : {0.6, 4.0}) {
    Begin(1);
    const double gold = HeroGame::Amount("resources.gold");
    Put(Stage()->transform->Position() + engine::Vector3{-4, 1, 0});
    RunUntil(
        game.Client(), "he has reached the captive",
        [&] { return BehaviourBase::UI()->CurrentPage() == Page::Result; }, 15);
    // A click right after the page opens may be meant as a dash, so it must not start the advert.
    // The one after the wait counts.
    game.Hand().Click("Result(Clone)/Fourfold");
    game.Run(secondsLater);
    EXPECT_FALSE(ads->IsShowing()) << "for a late dash";
    EXPECT_EQ(game.Hand().Text("Result(Clone)/Fourfold/StarsAmount"), "8");
    game.Hand().Click("Result(Clone)/Fourfold");
    RunUntil(game.Client(), "the advert is shown", [&] { return ads->IsShowing(); });
    ads->Finish(true);
    EXPECT_EQ(game.Hand().Text("Result(Clone)/Coins/Stars/Amount"), "+8");
    RunUntil(
        game.Client(), "the hub is open", [&] { return BehaviourBase::UI()->CurrentPage() == Page::Base; },
        15);
    game.Run(1);
    EXPECT_EQ(HeroGame::Amount("resources.gold"), gold + 4 * 60) << secondsLater;
  }
}

// He would fall to his death, and the reward would be lost.
TEST_F(HeroStagesTest, AreNotWonByWhoDashesBelowTheLastIsland) {
  Begin(1);
  MessageRecorder messages(StaticType::UI);
  // A dash of 3 takes him from -7.5 to -4.5, below the island and not onto it.
  Put(Stage()->transform->Position() + engine::Vector3{-7.5f, -2.8f, 0});
  hero->PerformMovement();
  game.Run(0.2);
  EXPECT_EQ(messages.Count(Message::BossDie), 0);
}

TEST_F(HeroStagesTest, AreWonByWhoHopsAtTheSideOfTheLastIslandAndDashesOn) {
  Begin(1);
  // Starts 3 higher than the hero who misses the island, at 0.2 instead of -2.8, and so the second
  // dash brings him onto it.
  Put(Stage()->transform->Position() + engine::Vector3{-7.5f, 0.2f, 0});
  hero->PerformMovement();
  game.Run(0.4);
  hero->PerformMovement();
  RunUntil(
      game.Client(), "he has reached the captive",
      [&] { return BehaviourBase::UI()->CurrentPage() == Page::Result; }, 15);
}

// He would be offered to go on, and win the same stage once more.
TEST_F(HeroStagesTest, AreWonByWhoIsHitOnTheWayToTheCaptive) {
  Begin(1);
  Put(Stage()->transform->Position() + engine::Vector3{-4, 1, 0});
  // Goes through the hero's handlers for blows and falls. After the win none of them may kill him,
  // neither on the way nor beside the captive.
  const auto hit = [&] {
    hero->OnHitByMill();
    hero->OnHitByBombExplosion();
    hero->OnEnemyDidHitWithAxe();
    hero->OnEnemyDidLandedOnHead();
    hero->OnHitEnemyInFront(true);
    hero->OnTriggeredDeathZone();
    EXPECT_FALSE(hero->IsDead());
  };
  game.Run(0.3);
  hit();
  RunUntil(
      game.Client(), "he has reached the captive",
      [&] { return BehaviourBase::UI()->CurrentPage() == Page::Result; }, 15);
  hit();
  EXPECT_EQ(HeroGame::Stages()->CurrentStage(), 2);
}

TEST_F(HeroStagesTest, ANewRunOnTheWayToTheCaptiveLeavesNoTrace) {
  Begin(1);
  const float force = hero->jumpSettings.jumpForce;
  Put(Stage()->transform->Position() + engine::Vector3{-4, 1, 0});
  game.Run(0.3);
  // Makes sure that the walk has really changed the force. Otherwise the comparison after the new
  // start would hold without anything being put back.
  ASSERT_NE(hero->jumpSettings.jumpForce, force);
  Begin(1);
  EXPECT_EQ(hero->jumpSettings.jumpForce, force);
  hero->PerformMovement();
  game.Run(0.5);
  // A dash has to count towards the progress again, so the walk must have let go of him.
  EXPECT_GT(OptionalServices::GameManager<IGameController>()->StageProgress(), 0);
}

// Else the wrong end of the next stage is seen for a moment.
TEST_F(HeroStagesTest, AreInViewAsSoonAsTheyAreBuilt) {
  Begin(1);
  const auto* camera = OptionalServices::MainCamera<ICameraController>()->TransformCamera();
  hero->transform->Move({40, 3, 0});
  hero->PerformMovement();
  game.Run(2);
  // The camera must first be far away, or its place near 0 after the reload would mean nothing.
  ASSERT_GT(camera->Position().x, 30);
  game.Send(Message::Reload);
  // Read without a run in between, because the very first picture has to be right.
  EXPECT_NEAR(camera->Position().x, 0, 1);
}

TEST_F(HeroStagesTest, KeepTheirFiguresUntilTheNextRun) {
  auto* controller = OptionalServices::GameManager<IGameController>();
  Begin(1);
  hero->transform->Move({9, 3, 0});
  hero->PerformMovement();
  game.Run(2);
  controller->AddCoins(5, true, false);
  controller->AddKill();
  game.Send(Message::Reload);
  // Time after the reload does not belong to the battle, so these 0.5 s must not appear in
  // BattleTime.
  game.Run(0.5);
  EXPECT_GT(controller->Score(), 0);
  EXPECT_EQ(controller->SessionSpawnedCoins(), 5);
  EXPECT_EQ(controller->BattleTime(), 2);
  game.Send(Message::ToBattle);
  // The figures are cleared by the ToBattle message itself, before any further frame.
  EXPECT_EQ(controller->Score(), 0);
  EXPECT_EQ(controller->SessionSpawnedCoins(), 0);
  EXPECT_EQ(controller->BattleTime(), 0);
}

}  // namespace Morvik
