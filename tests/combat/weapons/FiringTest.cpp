/*
 * Plays weapons, shells, explosions and aiming in a small simulated client and checks what comes
 * of it. Apart from the plain arithmetic of the ballistics, a test first builds a Range, then adds
 * dummies or other objects and works the weapon through button events. Time passes in Run, so many
 * waits are set just short of a limit or just past it. Results are read from the hits a Dummy
 * noted, from the weapon's settings, or from the messages a MessageRecorder caught.
 */
#include <gtest/gtest.h>

#include "combat/aiming/AimingSystemAuto.h"
#include "combat/aiming/AimingTarget.h"
#include "combat/aiming/AimingTargetsContainer.h"
#include "combat/aiming/BallisticAiming.h"
#include "combat/aiming/LocalLine.h"
#include "combat/explosions/ExplosionSystem.h"
#include "engine/graphics/renderers/LineRenderer.h"
#include "tests/combat/weapons/Range.h"
#include "tests/support/Census.h"

namespace Morvik {

namespace {

using engine::Vector3;
using enum SettingName;

TEST(Weapon, KeepsItsRateAndReloadsAfterTheLastRound) {
  Range range;
  Dummy* dummy = Range::Target({0, 0, 10});
  WeaponBehavior* weapon = range.Weapon(WeaponType::Ray, {{Cage, 2, 2}});
  weapon->SetPerformerId(7);
  const auto fireAfter = [&](double seconds) {
    range.Run(seconds);
    Range::Fire(weapon);
    return dummy->hits.size();
  };
  // The second shot becomes possible between 0.44 and 0.54 s after the first. It empties the
  // magazine of two, so the next wait is the reload, which ends between 0.9 and 1.1 s later.
  EXPECT_EQ(fireAfter(0), 1u);
  EXPECT_EQ(fireAfter(0.44), 1u);
  EXPECT_EQ(fireAfter(0.1), 2u);
  EXPECT_EQ(fireAfter(0.9), 2u);  // reloading
  EXPECT_EQ(fireAfter(0.2), 3u);
  // The test sets no Ammunition, so this starts from a default; the reload moved two rounds into
  // the magazine and left 40.
  EXPECT_EQ(Range::Value(weapon, Ammunition), 40);
  EXPECT_EQ(dummy->hits[0].performerId, 7);
}

TEST(Weapon, TellsTheMagazineAfterAReloadAndStarvesWithoutRounds) {
  Range range;
  WeaponBehavior* weapon = range.Weapon(WeaponType::Ray, {{Cage, 3, 10}, {Ammunition, 4, 42}});
  MessageRecorder ui(StaticType::UI), own(weapon);
  Range::Reload(weapon);
  EXPECT_EQ(own.Count(Message::AnimationRequest), 1);
  range.Run(0.9);
  EXPECT_EQ(ui.Count(Message::ParameterChanged), 0);
  range.Run(0.15);
  ASSERT_EQ(ui.Count(Message::ParameterChanged), 1);
  // The magazine has room for 7 more, but only 4 are in reserve, so it ends at 3 + 4 = 7 with 0
  // left.
  EXPECT_EQ(ui.Texts().back(), "ParameterChanged Cage, 7, 0");

  Range::Reload(weapon);
  EXPECT_TRUE(weapon->Use()) << "it has rounds, if no others";
  Range::Value(weapon, Cage) = 0;
  Range::Reload(weapon);
  range.Run(5);
  EXPECT_FALSE(weapon->Use());
  // Value hands out a reference, so this puts a round straight into the reserve. Reload isn't
  // pressed again: the weapon loads the round by itself.
  Range::Value(weapon, Ammunition) = 1;
  range.Run(1.1);
  EXPECT_EQ(Range::Value(weapon, Cage), 1);
  EXPECT_TRUE(weapon->Use());
}

TEST(Weapon, LoadsOnWhenItIsPutAwayButTellsNothingOfIt) {
  Range range;
  WeaponBehavior* weapon = range.Weapon(WeaponType::Ray, {{Cage, 3, 10}});
  Range::Reload(weapon);
  weapon->SetActive(false);
  // Recording starts after the weapon is put away, so only what is told during the hidden part of
  // the reload counts.
  const MessageRecorder ui(StaticType::UI);
  range.Run(1.1);
  EXPECT_EQ(Range::Value(weapon, Cage), 10);
  EXPECT_EQ(ui.Count(Message::ParameterChanged), 0);
}

TEST(Weapon, LeavesNoReloadBehind) {
  Range range;
  // Routines that end within the first two seconds must be gone before the census, or their end
  // would look like a difference.
  range.Run(2.1);
  const engine::Census before = engine::Census::Take();
  WeaponBehavior* weapon = range.Weapon(WeaponType::Ray, {{Ammunition, 0, 42}});
  Range::Reload(weapon);
  engine::Scenes::Destroy(weapon->object);
  range.Run(0.1);
  EXPECT_EQ(engine::Census::Take().routines, before.routines);
}

TEST(Weapon, RefusesToFireWithoutAMuzzle) {
  Range range;
  for (WeaponType type :
       {WeaponType::Melee, WeaponType::Ray, WeaponType::Shell, WeaponType::Grenader, WeaponType::Spawner}) {
    // Unlike Range::Weapon, this makes no use_point child, so the weapon has no place to fire
    // from.
    engine::SceneObject* object = engine::SceneObject::Create("Stump");
    object->Add<WeaponInitializer>()->Init(type, HitType::Bullet);
    range.Run(0.1);
    auto* weapon = object->Get<WeaponBehavior>();
    Range::Ready(weapon);
    EXPECT_FALSE(weapon->Use());
    weapon->UseByNet();
    // No stats are given, so 7 is the default magazine. Neither way of firing may spend a round of
    // it.
    EXPECT_EQ(Range::Value(weapon, Cage), 7);
  }
}

TEST(Weapon, StrikesAllInReachAsPerformerZero) {
  Range range;
  Dummy *ahead = Range::Target({0, 0, 2}), *behind = Range::Target({0, 0, -2}),
        *far = Range::Target({0, 0, 4});
  // A Scope of 2 reaches the boxes centred 2 away on both sides, but not the one at 4, whose near
  // face is at 3.5.
  WeaponBehavior* weapon = range.Weapon(WeaponType::Melee, {{Scope, 2, 2}});
  weapon->SetPerformerId(7);
  Range::Fire(weapon);
  ASSERT_EQ(ahead->hits.size(), 1u);
  EXPECT_EQ(ahead->hits[0].performerId, 0);
  EXPECT_EQ(behind->hits.size(), 1u);
  EXPECT_TRUE(far->hits.empty());
}

TEST(Weapon, PutsATurretOnlyWhereItsPreviewStood) {
  Range range({.files = {{"Units/TurretHologram.json", "{}"}, {"Units/TurretWeapon.json", "{}"}}});
  Range::Target({0, 0, 5});
  auto* ground = engine::SceneObject::Create("Ground")->Add<engine::BoxCollider>();
  ground->SetSize({20, 1, 20});
  // The box is 1 high and centred at -2, so its top lies at -1.5. From the origin, a line pitched
  // down by 45 degrees meets it 1.5 ahead, which gives the {0, -1.5, 1.5} expected of the turret.
  ground->transform->SetPosition({0, -2, 0});
  WeaponBehavior* weapon = range.Weapon(WeaponType::Spawner);
  Range::Fire(weapon);
  EXPECT_EQ(Range::Value(weapon, Cage), 7);
  Range::Ready(weapon);
  Range::Fire(weapon);
  EXPECT_EQ(Range::Value(weapon, Cage), 7) << "it is pointed at something steep";
  weapon->transform->SetRotation(engine::Quaternion::Euler(45, 0, 0));

  Range::Ready(weapon);
  const Ref<engine::SceneObject> preview = range.driver.Find("TurretHologram(Clone)");
  // Putting the weapon away only hides the preview. The same object is shown again later, so the
  // Ref stays good until the weapon is destroyed.
  weapon->SetActive(false);
  EXPECT_FALSE(preview->IsActive());
  weapon->SetActive(true);
  range.Run(0.6);
  Range::Ready(weapon);
  EXPECT_TRUE(preview->IsActive());
  Range::Fire(weapon);
  EXPECT_FALSE(preview->IsActive());
  EXPECT_LT(range.driver.Find("TurretWeapon(Clone)")->transform->Position().DistanceTo({0, -1.5f, 1.5f}),
            0.01f);
  engine::Scenes::DestroyNow(weapon->object);
  EXPECT_FALSE(preview);
}

TEST(Ballistics, TakesTheSteepAngleUnlessItIsTooSteepAndCapsTheRange) {
  // With gravity 9.81, distance 10 and speed 14, sin(2a) = 98.1 / 196, about 0.5, so a is 75 or 15
  // degrees (1.309 or 0.262). The last argument is the upper limit: 2 admits the steep angle, 1
  // leaves the flat one.
  EXPECT_NEAR(BallisticAiming::GetAngle(10, 0, 14, 0, 2), 1.309, 0.001);
  EXPECT_NEAR(BallisticAiming::GetAngle(10, 0, 14, 0, 1), 0.262, 0.001);
  // At distance 100 the sine would have to be about 5, so no angle reaches it and the lower limit
  // comes back.
  EXPECT_EQ(BallisticAiming::GetAngle(100, 0, 14, 0.1f, 1), 0.1f);

  std::vector<Vector3> arc(12);
  const Vector3 muzzle = {0, 2, 0};
  // The target is 30 away along x, beyond the limit of 20, so the arc stops at x = 20. It heads
  // for the target although the direction passed in is forward.
  BallisticAiming::GetBallisticTarget(muzzle, Vector3::Forward(), muzzle, {30, 2, 0}, 20, 70, -20, 12, arc);
  EXPECT_LT(arc.back().DistanceTo({20, 2, 0}), 0.01);
}

TEST(GrenadeLauncher, ShowsItsArcAlsoAfterItWasBuiltAnew) {
  Range range;
  WeaponBehavior* weapon = range.Weapon(WeaponType::Grenader);
  weapon->object->Add<LocalLine>()->weapon = weapon;
  range.Run(0.1);
  weapon->object->Get<WeaponInitializer>()->Init();
  weapon->transform->SetPosition({0, 1.5f, 0});
  engine::SceneObject* mark = engine::SceneObject::Create("Mark");
  mark->transform->SetPosition({0, 0, 10});
  weapon->Reaction(Message::Targetting, {mark->transform});
  Range::Ready(weapon);
  Range::Ready(weapon);

  auto* line = range.driver.Get<engine::LineRenderer>("Line_Weapon");
  ASSERT_EQ(line->points.size(), 12u);
  // The arc ends 1.5 below its start, so its top comes just before the middle: of the points 0 to
  // 11, number 5 is the highest, not 6.
  EXPECT_EQ(std::ranges::max_element(line->points, {}, &Vector3::y) - line->points.begin(), 5);
  EXPECT_NEAR(line->points[5].y, 5.11, 0.01);
  EXPECT_LT(line->points.back().DistanceTo({0, 0, 10}), 0.01);
  Range::Fire(weapon);
  EXPECT_FALSE(line->IsEnabled());

  range.Run(1);
  Range::Ready(weapon);
  EXPECT_TRUE(line->IsEnabled());
  Range::Reload(weapon);
  EXPECT_FALSE(line->IsEnabled()) << "no shot will come";
}

TEST(Shell, PassesItsTeamAndExplodesAtOthersOrInTime) {
  Range range(
      {.files = {{"Shells/Stone.json",
                  R"({"Body": {"useGravity": false}, "SphereCollider": {"trigger": true, "radius": 0.2},
      "ShellBehavior": {"type": "PhysicsGrenade", "rigidbody": "Stone", "vfxId": 902}})"}}});
  range.Make(R"({"Shells": {"path": "Shells/", "shells": [{"id": 1, "resource": "Stone"}]}})");
  MessageRecorder blasts(range.Make(R"({"ExplosionSystem": {"mask": ["Default"]}})")->Get<ExplosionSystem>());
  Dummy *mate = Range::Target({0, 0, 3}), *enemy = Range::Target({0, 0, 8});
  mate->team = 2;
  WeaponBehavior* weapon = range.Weapon(WeaponType::Shell, {{Speed, 10, 10}, {Radius, 1, 1}}, 1);
  weapon->SettingsContainer()->GetSettings()->Set(LifeTime, New<Clamper>(2.0f, 2.0f, 2.0f));
  weapon->SetTeam(2);
  weapon->SetPerformerId(7);
  Range::Fire(weapon);
  // At speed 10 the stone passes the mate at 3 and meets the enemy at 8 within this second.
  range.Run(1);
  EXPECT_TRUE(mate->hits.empty());
  ASSERT_EQ(enemy->hits.size(), 1u);
  EXPECT_EQ(enemy->hits[0].performerId, 7);
  EXPECT_EQ(enemy->hits[0].team, 2);

  weapon->transform->SetEulerAngles({0, 180, 0});
  Range::Fire(weapon);
  // Turned round, the stone meets nobody. At 1.9 s the count still holds only the blast at the
  // enemy; at 2 s the LifeTime runs out, 10 * 2 = 20 behind the origin.
  range.Run(1.9);
  EXPECT_EQ(blasts.Count(Message::Explosion), 1);
  range.Run(0.2);
  EXPECT_NEAR(blasts.Last(Message::Explosion).Get<Vector3>().z, -20, 0.5);
}

TEST(Explosion, ReachesEachOwnerOnceAndTheNearOnesFirst) {
  Range range;
  auto* system = range.Make(R"({"ExplosionSystem": {"mask": ["Default"]}})")->Get<ExplosionSystem>();
  Dummy *far = Range::Target({50, 0, 0}), *near = Range::Target({5, 0, 0}), *gone = Range::Target({20, 0, 0});
  // Far now owns five boxes but may be hit only once. That hit is timed by its box at 50, not by
  // these nearer ones: 50 gives 0.5 s and 5 gives 0.05 s, so the blast travels at 100 per second.
  for (float z : {2.0f, 4.0f, 6.0f, 8.0f}) far->AddBox({0, 0, z});
  const float start = range.clock.Now();
  system->Explosion({-1, Vector3(), Range::Stats({{Radius, 60, 60}}), -1});
  // The blast has not yet travelled the 20 to this dummy when it is destroyed, and the other hits
  // must still arrive.
  engine::Scenes::Destroy(gone->object);
  range.Run(1);
  ASSERT_EQ(far->hits.size(), 1u);
  ASSERT_EQ(near->hits.size(), 1u);
  EXPECT_NEAR(far->hits[0].time - start, 0.5, 0.025);
  EXPECT_NEAR(near->hits[0].time - start, 0.05, 0.025);
}

TEST(Aiming, TellsOnceOfATargetInItsConeAndOnceOfItsLoss) {
  Range range;
  engine::Transform* carrier = engine::SceneObject::Create("Tank")->transform;
  auto* aiming = engine::SceneObject::Create("Turret", carrier)->Add<AimingSystemAuto>();
  aiming->Init(carrier);
  aiming->target = engine::SceneObject::Create("Enemy")->transform;
  MessageRecorder told(aiming);
  const auto moveTo = [&](float degrees) {
    // The distance stays 10 and only the angle changes, so the edge of the cone must lie between
    // 29 and 31 degrees.
    aiming->target->SetPosition(engine::Quaternion::Euler(0, degrees, 0) * Vector3{0, 0, 10});
    range.Run(1);
  };
  moveTo(29);
  EXPECT_EQ(told.Count(Message::Targetting), 1);
  EXPECT_NEAR(aiming->transform->EulerAngles().y, 29, 0.1);
  moveTo(31);
  EXPECT_EQ(told.Count(Message::Targetting), 2);
  // A loss is told by the same message as a find, but with a null target.
  EXPECT_EQ(told.Last(Message::Targetting).Get<engine::Transform>(), nullptr);
  EXPECT_NEAR(aiming->transform->Forward().z, 1, 0.001);
}

TEST(Aiming, ATargetLeavesTheListWhenItIsDestroyed) {
  Range range;
  auto* list = engine::SceneObject::Create("Targets")->Add<AimingTargetsContainer>();
  auto* first = engine::SceneObject::Create("First")->Add<AimingTarget>();
  auto* second = engine::SceneObject::Create("Second")->Add<AimingTarget>();
  // The targets are never handed to the list; they have joined it by themselves once this has run.
  range.Run(0.1);
  engine::Scenes::Destroy(first->object);
  range.Run(0.1);
  ASSERT_EQ(list->Targets().size(), 1u);
  EXPECT_EQ(list->Targets()[0]->Transform(), second->transform);
}

}  // namespace

}  // namespace Morvik
