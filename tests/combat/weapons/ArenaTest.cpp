#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include "combat/crashing/CrashableObject.h"
#include "combat/health/IHitPointsSystem.h"
#include "combat/scenery/HideoutMono.h"
#include "combat/weapons/IWeaponBehaviour.h"
#include "combat/weapons/IWeaponSwitcher.h"
#include "core/values/Clamper.h"
#include "engine/device/Input.h"
#include "engine/device/Screen.h"
#include "engine/graphics/LineRenderer.h"
#include "engine/scene/SceneObject.h"
#include "tests/support/ArenaClient.h"
#include "tests/support/ExpectedError.h"
#include "tests/support/RunLength.h"
#include "units/controllers/IUnitController.h"

namespace Morvik {

namespace {

using engine::Key;

// A person in the arena. He starts four metres before the rifle, and looks at the first target behind it.
class Visitor : public ArenaClient {
 public:
  Visitor()
      : ArenaClient({.prepare = [](engine::Client& client) {
          client.Of<engine::Screen>().width = 960;
          client.Of<engine::Screen>().height = 540;
        }}) {
    StartMatch();
  }

  void Hold(Key key, double seconds) {
    input.Press(key);
    Run(seconds);
    input.Release(key);
    driver.Frame();
  }
  void GoTo(float x, float z) {
    Player()->SetPosition({x, 0, z});
    Run(0.1);
  }
  engine::Transform* Player() { return driver.Find("Player")->transform; }
  std::string Weapon() { return Player()->object->Get<IWeaponSwitcher>()->CurrentWeapon()->Description(); }
  Clamper* Target(const char* name) { return driver.Find(name)->Get<IHitPointsSystem>()->HitPoints(); }

  engine::Input& input = Of<engine::Input>();
};

TEST(Arena, ABarrelExplodesAndTakesWhatStandsNearWithIt) {
  Visitor visitor;
  const auto scenery = visitor.driver.Find("Breakables")->GetAllBelow<CrashableObject>();
  CrashableObject *barrel = scenery.at(0), *nearCrate = scenery.at(1), *farCrate = scenery.at(2);
  Clamper* dummy = visitor.driver.Find("Dummy")->Get<IHitPointsSystem>()->HitPoints();
  visitor.GoTo(3, -17);
  visitor.GoTo(-0.3f, -18.5f);
  visitor.Picture("arena-breakables");
  visitor.GoTo(-0.3f, -16);
  barrel->transform->Move({0, 1, 0});  // to the height of his eyes
  visitor.input.Press(Key::Primary);
  for (int i = 0; i < 100 && !barrel->IsCrashed(); i++) visitor.driver.Frame();
  visitor.input.Release(Key::Primary);
  ASSERT_TRUE(barrel->IsCrashed());
  EXPECT_FALSE(nearCrate->IsCrashed());  // the blast is still on its way
  visitor.GoTo(-0.3f, -18.5f);
  visitor.Run(0.2);
  visitor.Picture("arena-barrel");
  EXPECT_TRUE(nearCrate->IsCrashed());
  EXPECT_TRUE(dummy->Minimum());
  EXPECT_FALSE(farCrate->IsCrashed());
}

TEST(Arena, TheDoorOpensAndThePoolKillsOnce) {
  Visitor visitor;
  const engine::Transform* leaf = visitor.driver.Find("Door/Leaf")->transform;
  visitor.GoTo(11.5f, -20);
  visitor.Run(2);
  EXPECT_NEAR(leaf->LocalEulerAngles().y, 90, 1);
  visitor.GoTo(16, -23);
  visitor.Picture("arena-door");

  engine::ExpectedError nobodysFrag("Performer is null!");
  int deaths = 0;
  visitor.Player()->object->Get<IUnitController>()->OnDeath().Add(visitor.Player(),
                                                                  [&](IUnitController*, IPerformer* cause) {
                                                                    EXPECT_EQ(cause->PerformerType(), "acid");
                                                                    deaths++;
                                                                  });
  for (const float z : {-14, -18, -14}) visitor.GoTo(20, z);
  visitor.Run(8.5);
  EXPECT_EQ(deaths, 1);
  EXPECT_NEAR(visitor.Player()->Position().x, 3, 0.1);
  EXPECT_NEAR(leaf->LocalEulerAngles().y, 0, 1);
  EXPECT_THAT(visitor.driver.Find("Map")->GetAllBelow<HideoutMono>(),
              testing::SizeIs(testing::AnyOf(1, 2, 3)));
}

TEST(Arena, TheRifleFellsATargetAgainAndAgainAndIsReloaded) {
  Visitor visitor;
  visitor.Picture("arena-range");
  visitor.Hold(Key::W, 1);
  EXPECT_EQ(visitor.driver.Text("Rounds"), "20 / 60");
  for (int round = 0; round < 2; round++) {
    visitor.Hold(Key::Primary, 0.1);
    EXPECT_TRUE(visitor.Target("Boris")->Minimum());  // in the head
    visitor.Run(1);
    if (round == 0) visitor.Picture("arena-rifle");
    visitor.Run(6.1);
    EXPECT_TRUE(visitor.Target("Boris")->Peaked());
  }
  visitor.driver.Press(Key::R);
  visitor.Run(1.3);
  EXPECT_EQ(visitor.driver.Text("Rounds"), "20 / 58");
  visitor.GoTo(9, -17);
  EXPECT_EQ(visitor.driver.Text("Rounds"), "20 / 120");
}

TEST(Arena, TheWheelChangesBetweenClubAndBazooka) {
  Visitor visitor;
  visitor.GoTo(-1, -17);
  visitor.GoTo(5, -17);
  visitor.GoTo(3, -14);
  visitor.Hold(Key::Primary, 0.2);
  visitor.Picture("arena-rocket");
  for (int i = 0; i < 100 && !visitor.Target("Boris")->Minimum(); i++) visitor.driver.Frame();
  EXPECT_TRUE(visitor.Target("Boris")->Minimum());
  EXPECT_FALSE(visitor.Target("Dario")->Minimum());  // the blast is still on its way
  visitor.Run(0.2);
  visitor.Picture("arena-blast");
  EXPECT_TRUE(visitor.Target("Dario")->Minimum());
  EXPECT_TRUE(visitor.Target("Hugo")->Peaked());

  visitor.input.TurnWheel({0, 1});
  visitor.GoTo(-9, -4.5f);
  ASSERT_EQ(visitor.Weapon(), "Club");
  visitor.Hold(Key::Primary, 0.1);
  visitor.Picture("arena-club");
  EXPECT_FALSE(visitor.Target("Hugo")->Peaked());
}

TEST(Arena, AGrenadeFollowsItsArcAndATurretItsPreview) {
  Visitor visitor;
  visitor.GoTo(7, -17);
  visitor.GoTo(3, -20);
  visitor.input.Press(Key::Primary);
  visitor.Run(0.1);
  EXPECT_TRUE(visitor.driver.Get<engine::LineRenderer>("Line_Launcher")->IsOn());
  visitor.Picture("arena-arc");
  visitor.input.Release(Key::Primary);
  visitor.Run(2.5);
  EXPECT_TRUE(visitor.Target("Boris")->Minimum());

  visitor.GoTo(1, -17);
  visitor.input.Press(Key::Primary);
  visitor.Run(0.1);
  engine::Transform* preview = visitor.driver.Find("TurretHologram(Clone)")->transform;
  const float before = preview->Position().x;
  visitor.GoTo(2, -16);
  EXPECT_NEAR(preview->Position().x, before + 1, 0.01);
  EXPECT_NEAR(preview->Position().y, 0, 0.01);
  visitor.Picture("arena-preview");
  visitor.input.Release(Key::Primary);
  visitor.Run(0.1);
  EXPECT_EQ(visitor.driver.Find("TurretWeapon(Clone)")->transform->Position(), preview->Position());
}

TEST(Arena, BearsAnyHandlingAndLeavingInTheMiddleOfIt) {
  engine::ExpectedError overkill("Hit Points MINIMUM!", engine::ExpectedError::anyNumber);
  engine::ExpectedError nobodysFrag("Performer is null!", engine::ExpectedError::anyNumber);
  Visitor visitor;
  engine::Random random(3);
  for (float x : {-1, 1, 3, 5, 7}) visitor.GoTo(x, -17);
  const Key keys[] = {Key::Primary, Key::Primary, Key::Primary, Key::R, Key::W, Key::A, Key::D, Key::Space};
  for (int32_t i = engine::RunLength(80, 4000); i > 0; i--) {
    const Key key = keys[random.Int(0, std::ssize(keys))];
    random.Int(0, 2) ? visitor.input.Press(key) : visitor.input.Release(key);
    if (random.Int(0, 6) == 0) visitor.input.TurnWheel({0, 1});
    visitor.input.ShiftMouse({random.Float(-30, 30), random.Float(-5, 5)});
    visitor.Run(random.Float(0.02f, 0.2f));
  }
  visitor.driver.Press(Key::Escape);
  visitor.Run(0.4);
  visitor.driver.Click("Window/Leave");
  visitor.Run(5);
  EXPECT_EQ(visitor.scenes.Name(), "lobby");
  EXPECT_TRUE(visitor.scenes.All<IWeaponBehaviour>(true).empty());
}

}  // namespace

}  // namespace Morvik
