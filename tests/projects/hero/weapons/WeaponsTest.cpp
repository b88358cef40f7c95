/*
 * Tests fighting in the hero game: what each kind of weapon does to an enemy, how projectiles
 * repeat and pierce, how enemies get in the way, and what a kill pays. The fixture starts a battle
 * on the meadow; its helpers then give the hero a weapon, put an enemy in his path and make him
 * dash from a known place. A test sets up its scene, lets some seconds of game time pass with
 * game.Run and reads hit points, positions or counters.
 */
#include <gtest/gtest.h>

#include <algorithm>
#include <cmath>

#include "core/services/OptionalServices.h"
#include "engine/scene/Scenes.h"
#include "projects/hero/data/stages/DataStageHero.h"
#include "projects/hero/data/weapons/DataWeaponHero.h"
#include "projects/hero/enemies/EnemyHero.h"
#include "projects/hero/player/PlayerHero.h"
#include "projects/hero/weapons/ThrowingWeapon.h"
#include "projects/hero/weapons/WeaponSimpleHero.h"
#include "projects/hero/world/IGameController.h"
#include "tests/projects/hero/HeroGame.h"

namespace Morvik {

namespace {

class HeroWeaponsTest : public testing::Test {
 protected:
  HeroWeaponsTest() : game(HeroGame::Meadow()), hero(game.Client().scenes.First<HERO::PlayerHero>()) {
    game.Send(Message::ToBattle);
    game.Run(0.2);
  }

  // The reset comes first, so that a weapon taken earlier in the same test has no part in the
  // result. The default grade 0 still raises the weapon by one step, since grade + 1 is passed.
  void Take(const std::string& kind, int32_t grade = 0) {
    hero->DataWeapons()->Reset();
    hero->DataWeapons()->IncrementGrade("weapon." + kind, grade + 1);
  }
  // The template's hit points are replaced by 50, the number that the tests compare with.
  EnemyHero* Enemy(float x, const std::string& name = "Helmet") {
    const std::string place = "[" + std::to_string(x) + ", 0.75, 0]";
    return game.Client()
        .Make(R"({"template": "Prefabs/Enemies/)" + name +
              R"(", "EnemyHero": {"hitPoints": 50}, "Transform": {"position": )" + place + "}}")
        ->Get<EnemyHero>();
  }
  // From the ground, wherever his bounce has carried him.
  void DashFrom(float x) {
    hero->transform->SetPosition({x, 0.9f, 0});
    hero->PerformMovement();
  }
  size_t Thrown() { return game.Client().scenes.All<ThrowingWeapon>().size(); }

  // Must stay before hero: members are built in this order, and hero is looked up in the game's
  // scenes.
  HeroGame game;
  HERO::PlayerHero* hero;
};

}  // namespace

TEST_F(HeroWeaponsTest, EachKindDoesItsWork) {
  struct Case {
    const char* kind;
    bool isThrown, hurts;
  };
  // Each row plays 25 further on, at 20, 45, 70 and so on, away from the ground of the row before.
  float x = 20;
  for (const Case& row : {Case{"shield", false, false},
                          {"bow", true, true},
                          {"sword", false, true},
                          {"axe", true, true},
                          {"shakram", true, true},
                          {"hammer", false, true},
                          {"knives", true, true},
                          {"mace", false, true},
                          {"magicstick", true, true},
                          {"spear", false, true},
                          {"throwingspear", true, true}}) {
    SCOPED_TRACE(row.kind);
    Take(row.kind);
    Ref<EnemyHero> enemy = Enemy(x + 5.5f);
    game.Run(0.3);
    DashFrom(x);
    // Counted with no run since the dash, so a projectile has to exist at once.
    EXPECT_EQ(Thrown() > 0, row.isThrown);
    game.Run(0.6);
    EXPECT_EQ(enemy->hitPoints < 50, row.hurts);
    EXPECT_FALSE(hero->IsDead());
    engine::Scenes::Destroy(enemy->object);
    // Time for projectiles to end. One left over would make the next row's weapon look thrown.
    game.Run(2.5);
    EXPECT_EQ(Thrown(), 0u);
    x += 25;
  }
}

TEST_F(HeroWeaponsTest, NobodyFindsABombBecauseItDoesNothing) {
  EXPECT_EQ(hero->DataWeapons()->GetWeapon("weapon.bomb"), nullptr);
  // No weapon data leads to the bomb, so it is made from its prefab and its two handlers are
  // called by hand.
  auto* bomb = game.Client().Make(R"({"template": "Prefabs/Weapons/Bomb"})")->Get<WeaponSimpleHero>();
  EnemyHero* enemy = Enemy(25);
  bomb->OnMove();
  bomb->OnColliderEnter(enemy->object);
  EXPECT_EQ(Thrown(), 0u);
  EXPECT_EQ(enemy->hitPoints, 50);
}

TEST_F(HeroWeaponsTest, ABowSendsASecondArrowNowAndThen) {
  Take("bow");
  Clamper* rate = hero->CurrentWeapon()->GetSettings(0)->Get(SettingName::LaunchTapRate);
  // With a rate of 3 every third dash sends two arrows, which gives 1, 1, 2 and again 1, 1, 2. The
  // 1.8 s after each dash let the arrows vanish, or the counts would add up.
  rate->current = 3;
  std::vector<size_t> arrows;
  for (int32_t dash = 0; dash < 6; dash++) {
    hero->PerformMovement();
    arrows.push_back(Thrown());
    game.Run(1.8);
  }
  EXPECT_EQ(arrows, (std::vector<size_t>{1, 1, 2, 1, 1, 2}));
}

TEST_F(HeroWeaponsTest, AThrownWeaponPassesSoManyEnemies) {
  Take("axe");
  Settings* stats = hero->CurrentWeapon()->GetSettings(0);
  stats->Get(SettingName::PenetrationRate)->current = 2;
  // Longer than the 1 s that is run below, so it is not age that ends the flight before the third
  // enemy.
  stats->Get(SettingName::LifeTime)->Set(2, 2, 2);
  EnemyHero* enemies[] = {Enemy(28), Enemy(32), Enemy(36)};
  game.Run(0.1);
  DashFrom(20);
  game.Run(1);
  EXPECT_LT(enemies[0]->hitPoints, 50);
  EXPECT_LT(enemies[1]->hitPoints, 50);
  EXPECT_EQ(enemies[2]->hitPoints, 50);
}

TEST_F(HeroWeaponsTest, EnemiesHaveThreeWaysToBeInTheWay) {
  HeroGame::Stages()->SetCurrentStage(1);
  // One stands there and throws him back.
  Enemy(22.5f, "Simple");
  game.Run(0.1);
  DashFrom(20);
  game.Run(0.3);
  // A free dash covers 3 and would end near 23, so a place short of 21.5 shows that he was thrown
  // back.
  EXPECT_LT(hero->transform->Position().x, 21.5f);
  EXPECT_FALSE(hero->IsDead());
  // One strikes whoever comes near.
  hero->transform->SetPosition({60, 0.9f, 0});
  EnemyHero* axe = Enemy(62, "Axe");
  game.Run(1.8);
  EXPECT_TRUE(axe->IsAttacking());
  game.Run(1.2);
  EXPECT_TRUE(hero->IsDead());
}

TEST_F(HeroWeaponsTest, JumpersLeaveRoomToLandBeforeThem) {
  EnemyHero* jumper = Enemy(50, "BigJaw");
  // Holds the hero at x for 8 s by setting him back to a height of 6 every 0.1 s, and returns how
  // far the jumper got from 50 in that time, to whichever side.
  const auto lure = [&](float x) {
    float farthest = 0;
    for (int32_t i = 0; i < 80; i++) {
      hero->transform->SetPosition({x, 6, 0});
      game.Run(0.1);
      farthest = std::max(farthest, std::abs(jumper->transform->Position().x - 50));
    }
    return farthest;
  };
  // He hangs 7 away, first on the left and then on the right. A jumper that strays less than 3
  // leaves more than 4 between them.
  for (const float x : {43.f, 57.f}) {
    const float farthest = lure(x);
    EXPECT_GT(farthest, 1) << x;
    EXPECT_LT(farthest, 3) << x;
  }
}

TEST_F(HeroWeaponsTest, ADeadEnemyCountsAndPays) {
  auto* controller = OptionalServices::GameManager<IGameController>();
  const double gold = HeroGame::Amount("resources.gold");
  for (const float x : {40.f, 46.f}) {
    EnemyHero* enemy = Enemy(x, "Simple");
    enemy->GetDamage(49);
    EXPECT_FALSE(enemy->IsDead());
    enemy->GetDamage(1);
    EXPECT_TRUE(enemy->IsDead());
    // A blow at a dead enemy. If it counted as another kill, the two enemies would give more than
    // 2 below.
    enemy->GetDamage(1);
  }
  EXPECT_EQ(controller->EnemyKillsLong(), 2);
  EXPECT_EQ(controller->KillStreak(), 2);
  // Within these 5 s the coins reach the account and the dead leave the scene.
  game.Run(5);
  EXPECT_GE(HeroGame::Amount("resources.gold"), gold + 2);
  EXPECT_EQ(HeroGame::Amount("resources.gold") - gold,
            static_cast<double>(controller->SessionSpawnedCoins()));
  EXPECT_TRUE(game.Client().scenes.All<EnemyHero>().empty());
}

}  // namespace Morvik
