/*
 * Plays out what happens to the hero when he is hit, falls, dies or comes back, in a running game
 * with its scenes and physics. The fixture starts the game and finds the hero; Begin then brings a
 * chosen stage to the point where he can move. The tests call his hit methods directly or put him
 * into a death zone, let game time pass and look at his state, his place and his current weapon.
 * Services that would show adverts or send events are replaced by recorders before the run begins.
 */
#include <gmock/gmock.h>

#include "core/services/OptionalServices.h"
#include "engine/graphics/Texture.h"
#include "engine/graphics/renderers/ParticleSystem.h"
#include "engine/graphics/renderers/SpriteRenderer.h"
#include "engine/graphics/renderers/TrailRenderer.h"
#include "engine/physics/Body2D.h"
#include "engine/scene/Scenes.h"
#include "projects/hero/data/skins/DataUnitHero.h"
#include "projects/hero/data/stages/DataStageHero.h"
#include "projects/hero/player/PlayerHero.h"
#include "projects/hero/world/IGameController.h"
#include "projects/hero/world/StageCheckPoint.h"
#include "projects/hero/world/StageController.h"
#include "tests/projects/hero/HeroGame.h"
#include "tests/support/RunUntil.h"
#include "tests/support/ServiceRecorders.h"
#include "ui/pages/IUI.h"

namespace Morvik {

using testing::Contains;
using testing::HasSubstr;

namespace {

class HeroHitsTest : public testing::Test {
 protected:
  // The hero is looked up in the scenes of the game, so game has to be declared, and thereby
  // built, before hero.
  HeroHitsTest() : hero(game.Client().scenes.First<HERO::PlayerHero>()) {}

  template <class Recorder>
  Recorder* TakeOver(IStatic* service) {
    // The running service is destroyed at once, so that the recorder added next takes its place
    // and the two don't exist side by side.
    engine::Scenes::DestroyNow(As<engine::Component>(service)->object);
    return ServiceRecorder::Add<Recorder>();
  }
  // Also starts a new run after a death. The stage is chosen before the reload, which brings up
  // the level for it, and ToBattle is sent only once that had time to finish.
  void Begin(int64_t stage) {
    HeroGame::Stages()->SetCurrentStage(stage);
    game.Send(Message::Reload);
    game.Run(0.7);
    game.Send(Message::ToBattle);
    RunUntil(game.Client(), "the hero is shown", [&] { return hero->CanMove(); });
    game.Run(0.4);
  }
  void AwaitPage(Page page) {
    RunUntil(game.Client(), "the page opens", [&] { return BehaviourBase::UI()->CurrentPage() == page; });
    game.Run(0.5);
  }

  HeroGame game;
  HERO::PlayerHero* hero;
};

}  // namespace

TEST_F(HeroHitsTest, TheWayBackShowsInTheProgress) {
  Begin(0);
  const auto progress = [] { return OptionalServices::GameManager<IGameController>()->StageProgress(); };
  const float before = progress();
  // Moves him far enough that the next dash raises the progress by more than 0.2; the progress is
  // counted when he moves, so PerformMovement follows.
  hero->transform->SetPosition(hero->transform->Position() + engine::Vector3{13, 3, 0});
  hero->PerformMovement();
  RunUntil(game.Client(), "the dash counts", [&] { return progress() > before + 0.2f; });
  hero->transform->SetPosition(hero->transform->Position() + engine::Vector3{0, -8, 0});  // he falls
  // On stage 0 a fall doesn't kill: he is put back near the start, and the progress must return
  // with him.
  RunUntil(game.Client(), "he is put back", [&] { return hero->transform->Position().x < 10; });
  EXPECT_NEAR(progress(), before, 0.05f);
}

TEST_F(HeroHitsTest, AShieldADeathAndAContinue) {
  auto* adverts = TakeOver<AdsRecorder>(BehaviourBase::AdsManager());
  auto* analytics = TakeOver<AnalyticsRecorder>(BehaviourBase::Analytics());
  Begin(1);
  auto* island = game.Client().scenes.First<StageController>();
  // He starts one unit before the first point of the island and passes it, so that it is the place
  // where he comes back later.
  hero->transform->SetPosition(island->GetPoint(0)->Position() + engine::Vector3{-1, 0, 0});
  game.Run(0.3);

  DataWeaponHero* shield = hero->DataWeapons()->GetWeapon("weapon.shield");
  hero->DataWeapons()->IncrementGrade("weapon.shield", 1);
  EXPECT_EQ(hero->CurrentBonus(), WeaponHeroType::Shield);
  EXPECT_EQ(shield->Grade, 0);
  hero->OnEnemyDidHitWithAxe();
  EXPECT_FALSE(hero->IsDead());
  // The hit costs the shield, from grade 0 to -1, in place of his life.
  EXPECT_EQ(shield->Grade, -1);
  EXPECT_EQ(hero->CurrentBonus(), WeaponHeroType::None);

  hero->OnHitByMill();
  EXPECT_FALSE(hero->IsDead());  // he has a moment to get away
  // Longer than the moment of protection that follows a broken shield, so the next hit kills.
  game.Run(2.1);
  hero->OnEnemyDidHitWithAxe();
  EXPECT_TRUE(hero->IsDead());
  EXPECT_EQ(hero->PlayerSkin()->sprite, hero->HeroDeathSprite());
  EXPECT_THAT(analytics->Take(), Contains(HasSubstr("player_death death_type=EnemyHit")));
  AwaitPage(Page::BattleContinue);
  game.Run(10);  // he reads it all

  game.Hand().Click("Continue(Clone)/Window/Watch");
  game.Run(0.2);
  // The continue is granted only when the advert reports that it was watched to the end.
  adverts->Finish(true);
  RunUntil(game.Client(), "he is back", [&] { return hero->CanMove(); });
  EXPECT_EQ(BehaviourBase::UI()->CurrentPage(), Page::GameMode);
  EXPECT_FALSE(hero->IsDead());
  EXPECT_EQ(hero->CurrentBonus(), WeaponHeroType::None);  // the shield stays lost
  EXPECT_NEAR(hero->transform->Position().x, island->GetPoint(0)->Position().x, 0.5f);
  game.Run(1);
  EXPECT_GT(hero->transform->Position().y, -1);  // he stands on his island

  // For some seconds only a death zone can hurt him.
  for (auto hit : {&HERO::PlayerHero::OnEnemyDidHitWithAxe, &HERO::PlayerHero::OnEnemyDidLandedOnHead,
                   &HERO::PlayerHero::OnHitByBombExplosion, &HERO::PlayerHero::OnHitByMill}) {
    (hero->*hit)();
    // No time passes between the four hits, so all of them fall into the protection after the
    // revival.
    EXPECT_FALSE(hero->IsDead());
  }
  // Far below the ground, where the death zone kills in spite of the protection.
  hero->transform->SetPosition({hero->transform->Position().x + 6, -12, 0});
  game.Run(0.3);
  EXPECT_TRUE(hero->IsDead());

  // The next run begins as vulnerable as ever.
  Begin(1);
  hero->OnEnemyDidHitWithAxe();
  EXPECT_TRUE(hero->IsDead());
}

// Stage 0 is where a fresh game begins, so Begin isn't needed. Axe, landing on his head and
// falling are forgiven there, but the mill still kills.
TEST_F(HeroHitsTest, TheFirstStageForgives) {
  game.Send(Message::ToBattle);
  game.Run(0.3);
  hero->OnEnemyDidHitWithAxe();
  hero->OnEnemyDidLandedOnHead();
  hero->transform->SetPosition({8, -12, 0});
  game.Run(0.1);
  EXPECT_FALSE(hero->IsDead());
  EXPECT_NEAR(hero->transform->Position().x, 0, 0.1f);
  std::vector<engine::Vector3> way;
  for (const engine::TrailRenderer* trail : game.Client().scenes.All<engine::TrailRenderer>())
    trail->AddPoints(way);
  // An empty list would let the loop below pass without having looked at a single point.
  EXPECT_FALSE(way.empty());
  for (const engine::Vector3& place : way) EXPECT_GT(place.y, -5) << "A trail leads to where he fell.";
  hero->OnHitByMill();
  EXPECT_TRUE(hero->IsDead());
}

TEST_F(HeroHitsTest, AQuickContinueFindsGroundUnderHisFeet) {
  Begin(1);
  hero->OnHitByBombExplosion();
  game.Run(0.9);  // he is about to fall out of the world
  // Sent directly, without waiting for the page, to catch him in the middle of his fall.
  game.Send(Message::RespawnRequest);
  RunUntil(game.Client(), "he is back", [&] { return hero->CanMove(); });
  game.Run(3);
  EXPECT_GT(hero->transform->Position().y, 0);
  // The height alone would also be right for a hero whose physics stayed switched off and who
  // hangs in the air.
  EXPECT_TRUE(hero->FindComponent<engine::Body2D>()->IsSimulated());
}

TEST_F(HeroHitsTest, TakesUpAnotherWeaponWhenHisShieldBreaks) {
  Begin(1);
  hero->DataWeapons()->Reset();
  hero->DataWeapons()->IncrementGrade("weapon.axe", 1);
  // Kept from the game itself, to compare with what he holds after the shield is gone.
  const WeaponHeroType axe = hero->CurrentBonus();
  hero->DataWeapons()->IncrementGrade("weapon.shield", 1);
  ASSERT_EQ(hero->CurrentBonus(), WeaponHeroType::Shield);
  hero->DropShield();
  EXPECT_EQ(hero->CurrentBonus(), axe);
}

TEST_F(HeroHitsTest, IsThrownBackUnlessHeHasAShield) {
  Begin(1);
  // Returns how far a hit moves him along x within 0.2 seconds; negative is backwards. He is
  // stopped first so that no dash adds to it, and the effect must appear whether or not he is
  // moved.
  const auto push = [&](auto hit) {
    hero->StopMovement();
    const float x = hero->transform->Position().x;
    hit();
    game.Run(0.2);
    EXPECT_TRUE(std::ranges::any_of(
        game.Client().scenes.All<engine::ParticleSystem>(),
        [](const engine::ParticleSystem* effect) { return effect->object->name == "Bump(Clone)"; }));
    return hero->transform->Position().x - x;
  };
  EXPECT_NEAR(push([&] { hero->OnHitEnemyInFront(false); }), -1.5f, 0.4f);
  EXPECT_NEAR(push([&] { hero->OnHitEnemyInFront(true); }), -2.1f, 0.5f);
  // With a shield the same hit that threw him back by about 2.1 must leave him in place.
  hero->ApplyBonus(WeaponHeroType::Shield, false);
  EXPECT_NEAR(push([&] { hero->OnHitEnemyInFront(true); }), 0, 0.05f);
}

}  // namespace Morvik
