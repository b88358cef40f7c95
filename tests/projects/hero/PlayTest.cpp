#include <gtest/gtest.h>

#include "core/services/OptionalServices.h"
#include "data/values/DataLong.h"
#include "engine/physics/Body2D.h"
#include "engine/physics/BoxCollider2D.h"
#include "engine/scene/Scenes.h"
#include "media/sound/SoundGetter.h"
#include "projects/hero/data/stages/DataStageHero.h"
#include "projects/hero/data/towers/DataTowerHero.h"
#include "projects/hero/enemies/EnemyHero.h"
#include "projects/hero/enemies/MillHero.h"
#include "projects/hero/player/PlayerHero.h"
#include "projects/hero/world/IGameController.h"
#include "projects/hero/world/StageController.h"
#include "projects/hero/world/Tags.h"
#include "tests/projects/hero/HeroGame.h"
#include "tests/support/RunLength.h"
#include "tests/support/RunUntil.h"
#include "tests/support/Stock.h"
#include "ui/pages/IUI.h"

namespace Morvik {

namespace {

Page OpenPage() { return BehaviourBase::UI()->CurrentPage(); }

// Plays like somebody who knows the stages: he dashes while the way is free, and lands before his power ends.
class Runner {
 public:
  explicit Runner(HeroGame& game) : game_(game), hero_(game.Client().scenes.First<HERO::PlayerHero>()) {}

  // A frame of the run.
  void Play() {
    if (hero_->CanMove() && !hero_->IsDead() && ShouldDash()) hero_->PerformMovement();
    game_.Hand().Frame();
  }

 private:
  static constexpr float sailLength = 3;  // with half the width of the hero

  bool ShouldDash() {
    const engine::Vector3 place = hero_->transform->Position();
    const float feet = place.y - 0.85f;
    const float speed = hero_->FindComponent<engine::Body2D>()->Velocity().y;
    if (hero_->FindComponent<engine::Body2D>()->Velocity().x > 1 || speed > 2) return false;
    const bool isOverGround = GroundBetween(place.x - 0.3f, place.x + 0.3f) > -5;
    const double now = game_.Client().clock.NowExact();
    if (std::abs(place.x - lastPlace_) > 1) lastPlace_ = place.x, lastProgress_ = now;
    if (now - lastProgress_ > 3) return feet > GroundBetween(place.x, place.x + 4);  // with some force
    for (const MillHero* mill : game_.Client().scenes.All<MillHero>()) {
      const engine::Vector3 axis = mill->transform->Position();
      const float way = axis.x - place.x;
      if (axis.y < place.y) {
        // Only who is high up passes above the sails in a gap.
        if (isOverGround && way > 0 && way < 5 && feet < axis.y + sailLength) return false;
        continue;
      }
      if (std::abs(way) < sailLength) return true;
      // Only who stays low passes below the others.
      if (way > 0 && way < sailLength + 3.4f) return feet < GroundBetween(axis.x - 1, axis.x + 1) + 0.4f;
    }
    if (isOverGround && (hero_->CurrentPower() < 40 || feet < GroundBetween(place.x, place.x + 4) + 0.8f))
      return false;
    return !IsBlocked(place.x, place.x + 4.6f, feet);
  }

  // The top of the highest thing to stand on, unless he passes far below it; -10 without any.
  float GroundBetween(float from, float to) {
    float top = -10;
    const float reach = hero_->transform->Position().y + 3.5f;
    for (const auto* box : game_.Client().scenes.All<engine::BoxCollider2D>()) {
      const std::string& tag = box->object->tag;
      if (box->IsTrigger() ||
          (tag != Tags::ISLAND_TAG && tag != Tags::FALLING_BRICKS_TAG && tag != Tags::CHEST_TAG))
        continue;
      const engine::Vector3 middle = box->transform->PointToWorld(engine::Vector3::From(box->Offset()));
      const engine::Vector2 half = box->Size() / 2;
      if (middle.x + half.x > from && middle.x - half.x < to && middle.y + half.y < reach)
        top = std::max(top, middle.y + half.y);
    }
    return top;
  }

  bool IsBlocked(float from, float to, float feet) {
    for (const EnemyHero* enemy : game_.Client().scenes.All<EnemyHero>()) {
      const engine::Vector3 place = enemy->transform->Position();
      if (place.x > from && place.x < to && place.y + 1.1f > feet && place.y - 1.1f < feet + 1.8f)
        return true;
    }
    return false;
  }

  HeroGame& game_;
  HERO::PlayerHero* hero_;
  float lastPlace_ = 0;
  double lastProgress_ = 0;
};

}  // namespace

TEST(HeroPlay, EveryStageCanBeWon) {
  HeroGame game;
  Runner runner(game);
  const auto* hero = game.Client().scenes.First<HERO::PlayerHero>();
  for (int64_t stage = 0; stage < std::ssize(HeroGame::Stages()->Items()); stage++) {
    SCOPED_TRACE(stage);
    HeroGame::Stages()->SetCurrentStage(stage);
    game.Send(Message::Reload);
    game.Run(0.7);
    game.Send(Message::ToBattle);
    int32_t deaths = 0;
    const double begin = game.Client().clock.NowExact();
    while (OpenPage() != Page::Result && game.Client().clock.NowExact() - begin < 120) {
      runner.Play();
      if (OpenPage() != Page::BattleContinue) continue;
      deaths++;
      game.Send(Message::RespawnRequest);
      game.Run(0.3);
    }
    EXPECT_EQ(OpenPage(), Page::Result) << "He is at " << hero->transform->Position().x;
    EXPECT_LT(deaths, 5);
    EXPECT_EQ(HeroGame::Stages()->CurrentStage(), stage + 1);
  }
}

// Mills in the gaps let hardly anybody through who doesn't wait for the top of a bounce. The first stage is
// the lesson, which may be won so.
TEST(HeroPlay, BlindClicksHardlyEverWin) {
  HeroGame game;
  auto* hero = game.Client().scenes.First<HERO::PlayerHero>();
  engine::Random dice(3);
  int32_t wins = 0;
  const auto stages = static_cast<int32_t>(HeroGame::Stages()->Items().size());
  const int32_t runs = engine::RunLength(2, 40);
  for (int32_t stage = 1; stage < stages; stage++) {
    const int32_t before = wins;
    for (int32_t run = 0; run < runs; run++) {
      HeroGame::Stages()->SetCurrentStage(stage);
      game.Send(Message::Reload);
      game.Run(0.7);
      game.Send(Message::ToBattle);
      RunUntil(game.Client(), "the hero is shown", [&] { return hero->CanMove(); });
      // Each has a pace of his own, from 0.3 to 0.6 s, which he keeps more or less.
      const int32_t pace = dice.Int(15, 31);
      int32_t next = dice.Int(0, 60);
      for (int32_t frame = 0; !hero->IsDead() && OpenPage() != Page::Result && frame < 6000; frame++) {
        if (frame == next) {
          hero->PerformMovement();
          next += pace + dice.Int(-3, 4);
        }
        game.Hand().Frame();
      }
      wins += OpenPage() == Page::Result;
    }
    EXPECT_LE(wins - before, 1 + runs / 10) << "stage " << stage + 1;
  }
  EXPECT_LE(wins, runs * stages / 20);
}

// Who clicks five to ten times a second flies on at one height. From the fourth to the ninth stage the ground
// rises and falls, which stops him more than once a stage, although he goes on from the flags.
TEST(HeroPlay, HammeringTheMouseCostsLives) {
  HeroGame game;
  auto* hero = game.Client().scenes.First<HERO::PlayerHero>();
  engine::Random dice(4);
  int32_t deaths = 0;
  constexpr int32_t first = 3, last = 8;
  const int32_t runs = engine::RunLength(4, 40);
  for (int32_t run = 0; run < runs * (last - first + 1); run++) {
    HeroGame::Stages()->SetCurrentStage(first + run / runs);
    game.Send(Message::Reload);
    game.Run(0.7);
    game.Send(Message::ToBattle);
    const int32_t pace = dice.Int(5, 11);
    int32_t next = dice.Int(0, 60);
    for (int32_t frame = 0; OpenPage() != Page::Result && frame < 3000; frame++) {
      if (OpenPage() == Page::BattleContinue) {
        deaths++;
        game.Send(Message::RespawnRequest);
        RunUntil(game.Client(), "the hero is shown", [&] { return hero->CanMove(); });
      }
      if (frame >= next) {
        hero->PerformMovement();
        next = frame + pace + dice.Int(-3, 4);
      }
      game.Hand().Frame();
    }
  }
  EXPECT_GT(deaths, runs * (last - first + 1));
}

// Somebody taps, dies, continues, starts again and opens pages at any moment.
TEST(HeroPlay, SurvivesWhateverThePlayerDoes) {
  HeroGame game;
  Runner runner(game);
  auto* hero = game.Client().scenes.First<HERO::PlayerHero>();
  auto* controller = OptionalServices::GameManager<IGameController>();
  engine::Random dice(5);
  const auto atTheHub = [&] {
    game.Send(Message::Reload);
    game.Run(7);  // coins land, effects end
  };
  constexpr Page pages[] = {Page::FastMenu, Page::Inventory, Page::Tower, Page::CloakRoom,
                            Page::Seasons,  Page::Base,      Page::Fail,  Page::GameMode};
  // Much is made when it is first needed: the lists of pages, sounds, the blocks of the tower.
  for (const Page page : pages) game.Open(page);
  for (const char* event : {"squish", "explosion", "chest", "checkpoint", "coin"})
    New<SoundGetter>("World", event)->Play();
  ExtensionsBase::GetData<DataLong>(ReferenceType::Longs, "longs.wins")->Set(6);  // he is asked for a rating
  atTheHub();
  game.Send(Message::ToBattle);
  game.Run(0.5);
  hero->transform->SetPosition(hero->StageController()->transform->Position() + engine::Vector3{-4, 1, 0});
  RunUntil(
      game.Client(), "the stage is won", [] { return OpenPage() == Page::Result; }, 20);
  game.Run(1);
  game.Hand().Click("Result(Clone)/Continue");
  RunUntil(
      game.Client(), "the hub is open", [] { return OpenPage() == Page::Base; }, 20);
  game.Give("resources.stars", 1000);
  RunUntil(
      game.Client(), "the tower is built", [] { return HeroGame::Tower()->Max(); }, 30);
  atTheHub();
  Stock stock;
  const int32_t firstCounted = engine::RunLength(1, 12);  // by then the rarest notice has been shown once
  double gold = HeroGame::Amount("resources.gold");
  const double length = engine::RunLength(120, 3600);
  const double begin = game.Client().clock.NowExact();
  for (int32_t round = 0; game.Client().clock.NowExact() - begin < length; round++) {
    SCOPED_TRACE(round);
    game.Send(Message::ToBattle);
    for (int32_t deed = 0; deed < 12; deed++) {
      const int64_t stage = HeroGame::Stages()->CurrentStage();
      for (int32_t frames = dice.Int(1, 90); frames > 0; frames--) runner.Play();
      switch (dice.Int(0, 9)) {
        case 0:
          hero->OnHitByBombExplosion();
          break;
        case 1:
          hero->OnEnemyDidHitWithAxe();
          break;
        case 2:
          if (hero->IsDead()) game.Send(Message::RespawnRequest);
          break;
        case 3:
          game.Send(Message::Reload);
          break;
        case 4:
          game.Send(Message::ToBattle);
          break;
        case 5:
          game.Send(Message::RequestPage, {pages[dice.Int(0, std::size(pages))], Page::GameMode});
          break;
        case 6:
          if (hero->CanMove())
            hero->transform->SetPosition(hero->StageController()->transform->Position() +
                                         engine::Vector3{-4, 1, 0});
          break;
        case 7:
          game.Hand().Press(engine::Key::Escape);
          break;
        default:
          break;
      }
      EXPECT_LE(HeroGame::Stages()->CurrentStage(), stage + 1);
    }
    atTheHub();
    EXPECT_GE(HeroGame::Amount("resources.gold"), gold);
    gold = HeroGame::Amount("resources.gold");

    // He comes back, and can be hurt.
    HeroGame::Stages()->SetCurrentStage(1);
    atTheHub();
    game.Send(Message::ToBattle);
    RunUntil(game.Client(), "the hero is shown", [&] { return hero->CanMove(); });
    game.Run(0.3);
    EXPECT_FALSE(hero->IsDead());
    EXPECT_FALSE(controller->AfterRespawn());
    hero->OnHitByMill();
    EXPECT_TRUE(hero->IsDead());
    atTheHub();
    if (round >= firstCounted) stock.ExpectSame();
    ASSERT_FALSE(testing::Test::HasFailure()) << "round " << round;
  }
}

}  // namespace Morvik
