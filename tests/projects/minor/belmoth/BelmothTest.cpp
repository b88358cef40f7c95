/*
 * Plays a small gun game through a client that SetUp starts and runs until the gun's controller is
 * in the scene. Hold presses or releases the primary key, Run moves the clock, and the tests read
 * the gun's angle, the bullets and the sight's ray from the scene. The swing goes on by itself, so
 * a test that measures it first waits for a known angle. The last tests cover unknown weapon ids
 * and the stored form of records.
 */
#include <cmath>
#include <optional>

#include "core/services/BehaviourBase.h"
#include "core/services/ExtensionsBase.h"
#include "data/profile/IProfileCommon.h"
#include "engine/device/Input.h"
#include "engine/graphics/renderers/LineRenderer.h"
#include "engine/scene/SceneObject.h"
#include "projects/minor/belmoth/data/ProfileBelmoth.h"
#include "projects/minor/belmoth/data/ReferenceLevelBelmoth.h"
#include "projects/minor/belmoth/data/ReferenceUnitBelmoth.h"
#include "projects/minor/belmoth/gun/BulletBelmoth.h"
#include "projects/minor/belmoth/gun/PlayerControllerBelmoth.h"
#include "projects/minor/belmoth/gun/WeaponControllerBelmoth.h"
#include "projects/minor/belmoth/gun/WeaponLogicScript.h"
#include "tests/support/ExpectedError.h"
#include "tests/support/RunUntil.h"
#include "tests/support/TestClient.h"

namespace Morvik::BELMOTH {
namespace {

using engine::Vector3;

class Belmoth : public testing::Test {
 protected:
  void SetUp() override {
    client.emplace(TestSetup{.project = "belmoth", .content = "belmoth-more"});
    RunUntil(*client, "the gun is on its mount",
             [&] { return client->scenes.First<WeaponControllerBelmoth>(); });
  }
  // 0 is level, -90 is up.
  float Angle() { return client->scenes.First<PlayerControllerBelmoth>()->eulerAngles.x; }
  void Hold(bool down) {
    auto& input = client->Of<engine::Input>();
    if (down) {
      input.Press(engine::Key::Primary);
    } else {
      input.Release(engine::Key::Primary);
    }
    // A frame passes at once, so the game has seen the change before the caller goes on.
    client->driver.Frame();
  }

  std::optional<TestClient> client;
};

TEST_F(Belmoth, TheGunSwingsBetweenLevelAndUp) {
  RunUntil(*client, "it is level", [&] { return Angle() == 0; });
  for (const float bound : {-90, 0, -90}) {
    const float start = client->clock.Now();
    // The comparison is exact, so the gun has to rest on its bound in some frame; passing it by a
    // fraction would keep the wait from ending.
    RunUntil(*client, "it turns back", [&] { return Angle() == bound; });
    EXPECT_NEAR(client->clock.Now() - start, 1, 0.05f);
  }
}

TEST_F(Belmoth, TheGunPausesBetweenItsSwingsUntilSomebodyTouchesTheGame) {
  client->Run(30);
  const float angle = Angle();
  EXPECT_TRUE(angle == 0 || angle == -90);
  client->Run(1);
  EXPECT_EQ(Angle(), angle);
  client->Run(15);
  // -90 - angle is the other bound: 0 gives -90, and -90 gives 0. So one swing has taken place in
  // these 15 seconds.
  EXPECT_EQ(Angle(), -90 - angle);
  Hold(true);
  client->Run(0.5);
  // Without the touch the gun would still rest on its bound, as it did for a whole second above.
  EXPECT_NE(Angle(), -90 - angle);
}

TEST_F(Belmoth, AClickFiresOneBulletStraightAhead) {
  client->Run(0.4);
  Hold(true);
  client->Run(0.1);
  client->Picture("belmoth");
  // The button stays down all the while, yet it fires only once.
  ASSERT_EQ(client->scenes.All<BulletBelmoth>().size(), 1);
  auto* bullet = client->scenes.First<BulletBelmoth>();
  const Vector3 start = bullet->transform->Position();
  const float began = client->clock.Now();
  client->Run(0.5);
  const Vector3 way = bullet->transform->Position() - start;
  EXPECT_NEAR(way.Length(), 10, 0.5f);
  client->Run(1);
  const Vector3 later = bullet->transform->Position() - start;
  // 10 units in the first half second and 30 after one and a half make an even 20 per second.
  EXPECT_NEAR(later.Length(), 30, 0.5f);
  EXPECT_GT(way.Normalized().Dot(later.Normalized()), 0.9999f);  // the gun has turned meanwhile
  Hold(false);
  RunUntil(*client, "the bullet is gone", [&] { return !client->scenes.First<BulletBelmoth>(); });
  // The clock was read about 0.1 s after the press, so 2.9 s here means a flight of about three
  // seconds.
  EXPECT_NEAR(client->clock.Now() - began, 2.9f, 0.1f);
}

TEST_F(Belmoth, TheSightSweepsUpAndBackWhileTheButtonIsHeld) {
  auto* sight = client->scenes.First<WeaponLogicScript>();
  // Point 0 is the near end of the ray and point 1 the far one, so the height is how far the ray
  // rises along its way.
  const auto height = [&] { return sight->ray->points[1].y - sight->ray->points[0].y; };
  EXPECT_EQ(height(), 0);
  EXPECT_NEAR(sight->ray->points[0].x - sight->ray->points[1].x, 4, 0.001f);  // towards the middle
  Hold(true);
  client->Run(1.55);
  // One sweep takes some three seconds: about 4 up after 1.55 s, nearly level again after 3.05 s,
  // and rising once more at 3.65 s.
  EXPECT_NEAR(height(), 4, 0.05f);
  client->Run(1.5);
  EXPECT_NEAR(height(), 0, 0.5f);
  EXPECT_GT(sight->ray->points[0].x, sight->ray->points[1].x);
  client->Run(0.6);  // anew from below
  EXPECT_GT(height(), 1);
  Hold(false);
  const float kept = height();
  client->Run(0.5);
  // Letting go freezes the ray where it is; it does not sink back to level.
  EXPECT_EQ(height(), kept);
}

TEST_F(Belmoth, AGunThatNobodyKnowsDoesNothing) {
  engine::ExpectedError unknown("Can't find resource: 'weapons.none'", engine::ExpectedError::anyNumber);
  client->Make(R"({
    "Body": {}, "LineRenderer": {}, "WeaponControllerBelmoth": {"weaponID": "weapons.none", "ray": "."},
    "WeaponLogicScript": {"weaponID": "weapons.none", "ray": "."}, "BulletBelmoth": {"weaponID": "weapons.none", "lifeTime": 1}
  })");
  Hold(true);
  client->Run(0.5);
  // One bullet is the one made above, the other comes from the gun on its mount. The gun with the
  // unknown id adds none.
  EXPECT_EQ(client->scenes.All<BulletBelmoth>().size(), 2);
  client->Run(3);
  // By now both have outlived their time, so an unknown id does not keep a bullet in the scene.
  EXPECT_EQ(client->scenes.All<BulletBelmoth>().size(), 0);
}

TEST_F(Belmoth, RecordsKeepTheirStoredForm) {
  engine::ExpectedError read("Add reference: settings.", engine::ExpectedError::anyNumber);
  auto* hopper = ExtensionsBase::GetRef<ReferenceUnitBelmoth>(ReferenceType::Units, "units.hopper");
  engine::Dictionary* stored = hopper->Serialize();
  EXPECT_EQ(New<ReferenceUnitBelmoth>(stored)->MovePattern(), UnitMovePattern::Jump);
  // The pattern is also accepted as lower-case text, whatever form Serialize has written.
  stored->Set("movePattern", std::string("jump"));
  EXPECT_EQ(New<ReferenceUnitBelmoth>(stored)->MovePattern(), UnitMovePattern::Jump);
  auto* meadow = ExtensionsBase::GetRef<ReferenceLevelBelmoth>(ReferenceType::Scenes, "levels.meadow");
  EXPECT_THAT(New<ReferenceLevelBelmoth>(meadow->Serialize())->EnemyIDList(),
              testing::ElementsAre("units.hopper"));
  // A fresh record holds one space here, so a check for an empty string would not match it.
  EXPECT_EQ(New<ReferenceLevelBelmoth>()->BossID(), " ");
  auto* sight = ExtensionsBase::GetRef<ReferenceWeaponBelmoth>(ReferenceType::Weapons, "weapons.sight");
  EXPECT_EQ(New<ReferenceWeaponBelmoth>(sight->Serialize())->Prefab(), "Prefabs/Weapons/weapons.sight.pfb");

  auto* profile = As<ProfileBelmoth>(BehaviourBase::Profile());
  auto* cannon = profile->weapons->GetItem<DataWeaponBelmoth>("weapons.cannon");
  cannon->IncrementShots(3);
  cannon->Upgrade();
  EXPECT_EQ(New<DataWeaponBelmoth>(cannon->Serialize())->Shots(), 3);
  // One Upgrade leads to level 0, not 1.
  EXPECT_EQ(New<DataWeaponBelmoth>(cannon->Serialize())->Level(), 0);
  EXPECT_EQ(profile->units->Items().size(), 2);
  EXPECT_EQ(profile->scenes->Items().size(), 2);
}

}  // namespace
}  // namespace Morvik::BELMOTH
