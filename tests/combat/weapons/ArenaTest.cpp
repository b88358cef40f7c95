#include <gtest/gtest.h>

#include "combat/health/IHitPointsSystem.h"
#include "combat/weapons/IWeaponBehaviour.h"
#include "combat/weapons/IWeaponSwitcher.h"
#include "core/values/Clamper.h"
#include "engine/device/Input.h"
#include "engine/device/Screen.h"
#include "engine/graphics/LineRenderer.h"
#include "engine/scene/SceneObject.h"
#include "tests/support/MessageRecorder.h"
#include "tests/support/TestClient.h"

namespace Morvik {

namespace {

using engine::Key;

// A person in the arena. He starts four metres before the rifle, and looks at the first target behind it.
class Visitor : public TestClient {
 public:
  Visitor()
      : TestClient({.project = "arena", .prepare = [](engine::Client& client) {
                      client.Of<engine::Screen>().width = 960;
                      client.Of<engine::Screen>().height = 540;
                    }}) {
    RunUntilLoaded();
    driver.Click("Solo");
    RunUntilLoaded();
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
  Clamper* Target(size_t n) {
    return driver.Find("Range")->GetAllBelow<IHitPointsSystem>().at(n)->HitPoints();
  }

  engine::Input& input = Of<engine::Input>();

 private:
  void RunUntilLoaded() {
    MessageRecorder messages(StaticType::UI);
    for (int i = 0; i < 100 && !messages.Count(Message::LevelLoaded); i++) driver.Frame();
    Run(0.3);
  }
};

TEST(Arena, TheRifleFellsATargetAgainAndAgainAndIsReloaded) {
  Visitor visitor;
  visitor.Picture("arena-range");
  visitor.Hold(Key::W, 1);
  EXPECT_EQ(visitor.driver.Text("Rounds"), "20 / 60");
  for (int round = 0; round < 2; round++) {
    visitor.Hold(Key::Primary, 0.1);
    EXPECT_TRUE(visitor.Target(0)->Minimum());  // in the head
    visitor.Run(1);
    if (round == 0) visitor.Picture("arena-rifle");
    visitor.Run(6.1);
    EXPECT_TRUE(visitor.Target(0)->Peaked());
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
  for (int i = 0; i < 100 && !visitor.Target(0)->Minimum(); i++) visitor.driver.Frame();
  EXPECT_TRUE(visitor.Target(0)->Minimum());
  EXPECT_FALSE(visitor.Target(1)->Minimum());  // the blast is still on its way
  visitor.Run(0.2);
  visitor.Picture("arena-blast");
  EXPECT_TRUE(visitor.Target(1)->Minimum());
  EXPECT_TRUE(visitor.Target(4)->Peaked());

  visitor.input.TurnWheel({0, 1});
  visitor.GoTo(-9, -4.5f);
  ASSERT_EQ(visitor.Weapon(), "Club");
  visitor.Hold(Key::Primary, 0.1);
  visitor.Picture("arena-club");
  EXPECT_FALSE(visitor.Target(4)->Peaked());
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
  EXPECT_TRUE(visitor.Target(0)->Minimum());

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

}  // namespace

}  // namespace Morvik
