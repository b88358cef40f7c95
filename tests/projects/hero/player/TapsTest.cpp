/*
 * Checks what a tap does: the dash, the power it takes and the score it brings. The stage is
 * replaced by one with nothing but air around a start at height 3000, so that neither ground nor
 * obstacles disturb the measurements. Taps go through the touch area as a player's would, and only
 * the score test moves the hero by hand. Every test sends ToBattle before it measures a dash,
 * since taps before that are ignored.
 */
#include <gtest/gtest.h>

#include "core/services/OptionalServices.h"
#include "engine/physics/Body2D.h"
#include "projects/hero/player/PlayerHero.h"
#include "projects/hero/world/IGameController.h"
#include "tests/projects/hero/HeroGame.h"
#include "tests/support/RunUntil.h"

namespace Morvik {

namespace {

// Nothing but air, high above everything that could end the fall, and an island that begins at 2000.
const std::map<std::string, std::string> air = {{"Prefabs/Stages/Stage1.json", R"({
  "children": {
    "Start": {"template": "Prefabs/Stages/Start", "Transform": {"position": [0, 3000, 0]}},
    "Island": {"template": "Prefabs/Islands/Island5", "Transform": {"position": [2002.42, 3000, 0]}},
    "End": {"template": "Prefabs/Stages/CheckPoint", "Transform": {"position": [900, 0, 0]}, "StageCheckPoint": {"order": 0}},
    "Goal": {"Transform": {"position": [950, 0, 0]}, "StageController": {}}
  }})"}};

class HeroTapsTest : public testing::Test {
 protected:
  // The stage has to be handed to the game before it starts, and the hero can be found only after
  // that.
  HeroTapsTest() : game(air), hero(game.Client().scenes.First<HERO::PlayerHero>()) {}
  void Tap() { game.Hand().Click("A_Touch(Clone)"); }

  HeroGame game;
  HERO::PlayerHero* hero;
};

}  // namespace

TEST_F(HeroTapsTest, CountOnlyWhileTheGameIsOn) {
  const engine::Vector3 place = hero->transform->Position();
  Tap();
  game.Run(0.2);
  EXPECT_EQ(hero->transform->Position().x, place.x);
  EXPECT_EQ(hero->CurrentPower(), 100);

  game.Send(Message::ToBattle);
  game.Run(0.1);
  ASSERT_TRUE(hero->CanMove());
  for (int32_t dash = 1; dash <= 12; dash++) {
    Tap();
    // Each dash takes 8, so the twelfth leaves 100 - 96 = 4. The exact match also shows that
    // nothing is refilled in between.
    EXPECT_EQ(hero->CurrentPower(), 100 - 8.0f * dash) << dash;
  }
  game.Run(1.5);
  const float end = hero->transform->Position().x;
  // The thirteenth is refused, and the power comes back slowly.
  Tap();
  // After 1.5 idle seconds there are still 4: it is the refused tap, not the time, that starts the
  // refill.
  EXPECT_EQ(hero->CurrentPower(), 4);
  game.Run(0.06);
  EXPECT_EQ(hero->CurrentPower(), 4);
  EXPECT_NEAR(hero->transform->Position().x, end, 0.01f);
  game.Run(0.5);
  // Ten steps of 2.5 make 29, and the tolerance leaves room for one step more or less.
  EXPECT_NEAR(hero->CurrentPower(), 4 + 2.5f * 10, 2.6f);
  game.Run(3);
  // From 4 on, 38 steps give 99 and one more would give 101.5, so the power is held at 100.
  EXPECT_EQ(hero->CurrentPower(), 100);
}

TEST_F(HeroTapsTest, StartAfreshAfterARevival) {
  game.Send(Message::ToBattle);
  game.Run(0.1);
  for (int32_t dash = 1; dash <= 13; dash++) Tap();  // the last one begins to refill the power
  hero->OnHitByBombExplosion();
  game.Run(3);
  game.Send(Message::RespawnRequest);
  RunUntil(game.Client(), "he is back", [&] { return hero->CanMove(); });
  game.Run(0.5);  // the page closes
  // A refill left over from before the death would add to the power here and break the exact
  // values.
  for (int32_t dash = 1; dash <= 12; dash++) {
    Tap();
    EXPECT_EQ(hero->CurrentPower(), 100 - 8.0f * dash) << dash;
  }
}

TEST_F(HeroTapsTest, EachDashIsAsLongAndKeepsItsHeight) {
  game.Send(Message::ToBattle);
  game.Run(0.3);
  const engine::Vector3 start = hero->transform->Position();
  Tap();
  game.Run(0.06);
  EXPECT_NEAR(hero->transform->Position().y, start.y, 0.7f);
  game.Run(0.3);
  const float end = hero->transform->Position().x;
  EXPECT_NEAR(end, start.x + 3, 0.1f);

  game.Hand().frameTime = 0.15;  // a slow device
  Tap();
  // Three frames of 0.15 seconds: the dash must still cover 3 units and not more because a single
  // frame is long.
  for (int32_t frame = 0; frame < 3; frame++) game.Hand().Frame();
  EXPECT_NEAR(hero->transform->Position().x, end + 3, 0.1f);
}

TEST_F(HeroTapsTest, ScoreByPlace) {
  auto* controller = OptionalServices::GameManager<IGameController>();
  game.Send(Message::ToBattle);
  game.Run(0.1);
  const auto dashFrom = [&](float x) {
    // Put back to the starting height each time, so that the fall between dashes doesn't matter.
    // The score runs on from call to call, so their order counts.
    hero->transform->SetPosition({x, 3000, 0});
    hero->PerformMovement();
    game.Run(0.3);
    return controller->Score();
  };
  // This dash ends at 33, just where the next one starts.
  EXPECT_EQ(dashFrom(30), 9);
  EXPECT_EQ(dashFrom(33), 11);  // with what was left of the first
}

}  // namespace Morvik
