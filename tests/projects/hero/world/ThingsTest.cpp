/*
 * Tests what stands on the islands of the hero game: chests, axes, bombs, mills and falling
 * bricks, and with them the pause and the camera. The fixture starts a battle on the meadow; Make
 * then builds a prefab at a chosen place and Put sets the hero near it. Where a test shows that he
 * can escape a danger, it often adds a second scene in which he stays and dies, so that a harmless
 * danger cannot pass. Most scenes within a test lie well apart, so that the remains of one do not
 * disturb the next.
 */
#include <gtest/gtest.h>

#include "core/services/OptionalServices.h"
#include "engine/device/Screen.h"
#include "engine/graphics/Texture.h"
#include "engine/graphics/renderers/SpriteRenderer.h"
#include "engine/physics/Body2D.h"
#include "engine/scene/Scenes.h"
#include "projects/hero/data/stages/DataStageHero.h"
#include "projects/hero/data/weapons/DataWeaponHero.h"
#include "projects/hero/enemies/BombHero.h"
#include "projects/hero/enemies/EnemyHero.h"
#include "projects/hero/player/PlayerHero.h"
#include "projects/hero/world/ChestHero.h"
#include "projects/hero/world/ICameraController.h"
#include "projects/hero/world/IGameController.h"
#include "tests/projects/hero/HeroGame.h"
#include "tests/support/MessageRecorder.h"
#include "tests/support/RunUntil.h"

namespace Morvik {

namespace {

// What stands on the islands.
class HeroThingsTest : public testing::Test {
 protected:
  HeroThingsTest() : game(HeroGame::Meadow()), hero(game.Client().scenes.First<HERO::PlayerHero>()) {
    game.Send(Message::ToBattle);
    game.Run(0.2);
  }

  Ref<engine::SceneObject> Make(const std::string& path, float x, float y = 0) {
    return game.Client().Make(R"({"template": "Prefabs/)" + path + R"(", "Transform": {"position": [)" +
                              std::to_string(x) + ", " + std::to_string(y) + ", 0]}}");
  }
  void Put(float x, float y) {
    hero->transform->SetPosition({x, y, 0});
    // Without this the speed of an earlier fall would go on at the new place.
    hero->FindComponent<engine::Body2D>()->SetVelocity({});
  }

  HeroGame game;
  HERO::PlayerHero* hero;
};

}  // namespace

TEST_F(HeroThingsTest, ChestsNameWeaponsThatHeCanCarry) {
  for (const char* chest : {"Props/ChestWeapon", "Props/ChestFirstWeapon"}) {
    for (const int64_t tier : Make(chest, 30)->Get<ChestHero>()->tiers)
      EXPECT_EQ(hero->DataWeapons()->GetByTier(tier)->Reference()->tier, tier) << chest;
  }
}

TEST_F(HeroThingsTest, ChestsGiveWeaponsOrGoldOnce) {
  Make("Props/ChestWeapon", 30);
  MessageRecorder messages(StaticType::UI);
  // He falls onto the chest from above, and in 3 s may get only one weapon.
  Put(30, 3);
  game.Run(3);
  EXPECT_EQ(messages.Count(Message::SetWeapon), 1);
  EXPECT_NE(hero->CurrentBonus(), WeaponHeroType::None);
  EXPECT_TRUE(hero->DataWeapons()->Current()->Available());

  const double gold = HeroGame::Amount("resources.gold");
  Make("Props/ChestGold", 60);
  Put(60, 3);
  game.Run(6);
  const double found = HeroGame::Amount("resources.gold") - gold;
  EXPECT_GE(found, 12);
  EXPECT_LE(found, 20);
}

TEST_F(HeroThingsTest, AnOpenChestBarsNobodysWay) {
  Make("Props/ChestGold", 33);
  // A dash of 3 would end at 33.5, just behind the chest. The closed chest throws him back; the
  // same dash then has to get through.
  Put(30.5f, 0.9f);
  hero->PerformMovement();
  game.Run(0.5);
  EXPECT_LT(hero->transform->Position().x, 33);  // thrown back while it opens
  Put(30.5f, 0.9f);
  hero->PerformMovement();
  game.Run(0.5);
  EXPECT_GT(hero->transform->Position().x, 33);
}

TEST_F(HeroThingsTest, NoAxeStrikesWhoLandsOnItsHead) {
  HeroGame::Stages()->SetCurrentStage(1);  // where a blow kills
  // Grows by 5 for each of the 3 * 3 * 6 = 54 cases, from 35 to 300, so that every axe stands on a
  // place of its own.
  float x = 30;
  for (const float away : {3.5f, 2.5f, 0.3f}) {
    for (const float feet : {0.1f, 0.6f, 1.2f}) {  // above its head
      for (const float wait : {1.3f, 1.45f, 1.6f, 1.8f, 2.0f, 2.2f}) {
        SCOPED_TRACE(testing::Message() << away << " " << feet << " " << wait);
        x += 5;
        Ref<engine::SceneObject> enemy = Make("Enemies/Axe", x, 0.75f);
        Put(x - 3.7f, 0.9f);  // it sees him, and raises its axe
        game.Run(wait);
        Put(x - away, 2.3f + feet);
        // From 3.5 and 2.5 away a dash of 3 ends 0.5 before or behind its middle. From 0.3 he
        // simply falls onto its head.
        if (away > 1) hero->PerformMovement();
        RunUntil(game.Client(), "he has beaten it",
                 [&] { return !enemy || enemy->Get<EnemyHero>()->IsDead(); });
        ASSERT_FALSE(hero->IsDead());
        game.Run(0.3);
      }
    }
  }

  // The counterpart: here he stays 2 beside it and has to be struck.
  Make("Enemies/Axe", x + 10, 0.75f);
  Put(x + 8, 0.9f);
  RunUntil(game.Client(), "it strikes who stays beside it", [&] { return hero->IsDead(); });
}

TEST_F(HeroThingsTest, ABombHurtsAllWhoAreNear) {
  Ref<engine::SceneObject> bomb = Make("Enemies/Bomb", 30, 0.5f);
  Ref<EnemyHero> enemy = Make("Enemies/Helmet", 32, 0.75f)->Get<EnemyHero>();
  // From 1.5 away he sets it off, then he leaves. The enemy stays 2 away from the bomb and is
  // caught.
  Put(28.5f, 0.9f);
  game.Run(0.4);
  Put(24, 0.9f);  // he has seen it blink
  game.Run(1.2);
  EXPECT_FALSE(bomb);
  EXPECT_TRUE(!enemy || enemy->IsDead());
  EXPECT_FALSE(hero->IsDead());

  Make("Enemies/Bomb", 60, 0.5f);
  Put(59, 0.9f);
  game.Run(1.5);
  EXPECT_TRUE(hero->IsDead());
}

TEST_F(HeroThingsTest, ALitBombShowsHowFarItReaches) {
  // One bomb stands alone, the other is carried by a bomber and found below it.
  Ref<BombHero> bombs[] = {Make("Enemies/Bomb", 30, 0.5f)->Get<BombHero>(),
                           Make("Enemies/Bomber", 40, 0.75f)->GetBelow<BombHero>()};
  for (const Ref<BombHero>& bomb : bombs) {
    EXPECT_FALSE(bomb->reach->IsActive());
    bomb->Light();
    for (int32_t frame = 0; frame < 50; frame++) {
      game.Hand().Frame();
      const engine::Sprite* ring = bomb->reach->Get<engine::SpriteRenderer>()->sprite;
      // Pixels over pixels per unit, times the scale, is the width in the world. A ring of 200
      // pixels at 100 per unit and scale 1.5 is 3 wide, which suits a radius of 1.5.
      const float size = ring->area.width / ring->pixelsPerUnit * bomb->reach->transform->Scale().x;
      EXPECT_NEAR(size / 2, bomb->radius, 0.02f);
    }
    EXPECT_TRUE(bomb->reach->IsActive());
  }
}

// Its bomb burns long enough for whoever bounces off its head to see that and to leave.
TEST_F(HeroThingsTest, ABeatenBomberLeavesTimeToDashAway) {
  auto* bomber = Make("Enemies/Bomber", 30, 0.75f)->Get<EnemyHero>();
  Put(30, 3);
  bomber->Kill();
  game.Run(1);
  ASSERT_FALSE(hero->IsDead());
  hero->PerformMovement();
  game.Run(1);
  EXPECT_FALSE(hero->IsDead());

  Make("Enemies/Bomber", 60, 0.75f)->Get<EnemyHero>()->Kill();
  RunUntil(game.Client(), "it strikes who stays beside it", [&] {
    // Puts him back at every check, so that neither a bounce nor a push takes him out of reach
    // before the bomb goes off.
    Put(60, 0.9f);
    return hero->IsDead();
  });
}

TEST_F(HeroThingsTest, AMillCostsAShieldOrALife) {
  Make("Props/Mill", 30);
  // The first touch may cost only this shield, and the next one has to kill.
  hero->DataWeapons()->IncrementGrade("weapon.shield", 1);
  Put(30, 5.9f);
  game.Run(0.05);
  EXPECT_FALSE(hero->IsDead());
  EXPECT_EQ(hero->CurrentBonus(), WeaponHeroType::None);
  for (int32_t i = 0; i < 50 && !hero->IsDead(); i++) {
    // He would fall out of reach of the sails, so he is lifted back every 0.1 s, for up to 5 s.
    Put(30, 5.9f);
    game.Run(0.1);
  }
  EXPECT_TRUE(hero->IsDead());
}

TEST_F(HeroThingsTest, WhoStaysLowPassesBelowAMill) {
  Make("Props/Mill", 30);
  for (int32_t attempt = 0; attempt < 6; attempt++) {  // its sails have turned a little further each time
    // Three dashes of 3 lead from 26 to 35, past the mill at 30. Only 0.1 s lies between them,
    // which keeps him near the ground.
    Put(26, 0.86f);
    for (int32_t dash = 0; dash < 3; dash++) {
      hero->PerformMovement();
      game.Run(0.1);
    }
    EXPECT_FALSE(hero->IsDead()) << "at " << hero->transform->Position().x;
    game.Run(0.2);
  }
}

TEST_F(HeroThingsTest, BricksFallSoonAfterTheLandingAndComeBack) {
  Ref<engine::SceneObject> bricks = Make("Islands/Bricks", 30, 6);
  game.Run(1);
  for (int32_t again = 0; again < 2; again++) {
    EXPECT_EQ(bricks->transform->Position(), (engine::Vector3{30, 6, 0}));
    Put(30, 7.2f);
    game.Run(3);
    EXPECT_LT(bricks->transform->Position().y, 5);
    // With him gone, the bricks have 5 s to return. The check at the top of the second round wants
    // them exactly in place, and then they must fall again.
    Put(10, 1);
    game.Run(5);
  }
}

TEST_F(HeroThingsTest, ThePauseHoldsTheWorldAndNotThePages) {
  // High enough that he is still falling at the end of the test, so that standing still can only
  // come from the pause.
  Put(30, 60);
  game.Run(0.2);
  const float y = hero->transform->Position().y;
  game.Send(Message::RequestPage, {Page::FastMenu, Page::GameMode});
  game.Run(2);
  EXPECT_NEAR(hero->transform->Position().y, y, 0.1f);
  // The page has faded in fully while the world stood still.
  EXPECT_EQ(game.Hand().Alpha("Settings(Clone)/Window/Close"), 1);
  game.Hand().Click("Settings(Clone)/Window/Close");
  game.Run(0.5);
  EXPECT_LT(hero->transform->Position().y, y - 2);
}

TEST_F(HeroThingsTest, TheCameraShowsAPlaceAndComesBack) {
  auto* camera = OptionalServices::MainCamera<ICameraController>();
  const float x = camera->TransformCamera()->Position().x;
  camera->ShowNewPattern({80, 0, 0}, nullptr, false);
  game.Run(1);
  // The camera settles about 5 to the right of the place it is asked to show.
  EXPECT_NEAR(camera->TransformCamera()->Position().x, 85, 1);
  EXPECT_TRUE(camera->ShowingContent());
  RunUntil(game.Client(), "the camera is back", [&] { return !camera->ShowingContent(); });
  EXPECT_NEAR(camera->TransformCamera()->Position().x, x, 0.5f);

  MessageRecorder messages(StaticType::UI);
  auto& screen = game.Client().Of<engine::Screen>();
  // Has to go through a reference to the client's own screen, or nothing would turn. The next
  // frames must notice it and report it once.
  std::swap(screen.width, screen.height);
  game.Run(0.1);
  EXPECT_EQ(messages.Count(Message::ChangeOrientation), 1);
  EXPECT_FALSE(messages.Last(Message::ChangeOrientation).Get<bool>());
}

}  // namespace Morvik
