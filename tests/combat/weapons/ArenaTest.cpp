/*
 * Plays the arena as a person would, with keys, mouse wheel and steps onto the pads, and checks
 * weapons, doors, bonuses and scenery by their effect. A Visitor loads the arena and starts a
 * match in its constructor, so a test begins with the player in the scene. From there it moves
 * him, holds keys and lets simulated time run, then reads hit points, positions and labels. Where
 * the moment before an effect matters, it steps up to that moment and checks before more time
 * passes.
 */
#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include "combat/crashing/CrashableObject.h"
#include "combat/health/IHitPointsSystem.h"
#include "combat/scenery/HideoutMono.h"
#include "combat/weapons/IWeaponBehaviour.h"
#include "combat/weapons/IWeaponSwitcher.h"
#include "combat/weapons/firing/WeaponBehavior.h"
#include "core/messages/Message.h"
#include "core/services/ExtensionsBase.h"
#include "core/values/Clamper.h"
#include "data/stats/ISettingsContainer.h"
#include "data/stats/SettingName.h"
#include "engine/device/Input.h"
#include "engine/device/Screen.h"
#include "engine/graphics/renderers/LineRenderer.h"
#include "engine/scene/SceneObject.h"
#include "tests/support/ArenaClient.h"
#include "tests/support/ExpectedError.h"
#include "tests/support/RunLength.h"
#include "tests/support/RunUntil.h"
#include "units/controllers/IUnitController.h"

namespace Morvik {

namespace {

using engine::Key;

// A person in the arena. He starts four metres before the range, and looks at the first target behind it.
class Visitor : public ArenaClient {
 public:
  // The base class is constructed first, then input is bound to its client, and the match starts
  // last, so input is ready for StartMatch().
  explicit Visitor(MatchTimes times = {})
      : ArenaClient({.content = "arena-range",
                     .prepare =
                         [](engine::Client& client) {
                           client.Of<engine::Screen>().width = 960;
                           client.Of<engine::Screen>().height = 540;
                         }},
                    times) {
    StartMatch();
  }

  void Hold(Key key, double seconds) {
    input.Press(key);
    Run(seconds);
    input.Release(key);
    // The extra frame lets the release be seen before the next key or move.
    driver.Frame();
  }
  void GoTo(float x, float z) {
    // This is a jump, not a walk, so what lies between isn't crossed. The 0.1 seconds let pads,
    // doors and pools at the new place react.
    Player()->SetPosition({x, 0, z});
    Run(0.1);
  }
  // Looked up at each call, because a test may load the arena again.
  engine::Transform* Player() { return driver.Find("Player")->transform; }
  std::string Weapon() { return Player()->object->Get<IWeaponSwitcher>()->CurrentWeapon()->Description(); }
  // Minimum() on the result means that the target is down, Peaked() that it is at full health.
  Clamper* Target(const char* name) { return driver.Find(name)->Get<IHitPointsSystem>()->HitPoints(); }

  engine::Input& input = Of<engine::Input>();
};

TEST(Arena, ABarrelExplodesAndTakesWhatStandsNearWithIt) {
  Visitor visitor;
  // The tests rely on the order below Breakables: 0 is the barrel, 1 the crate near it, 2 the
  // crate that its blast doesn't break.
  const auto scenery = visitor.driver.Find("Breakables")->GetAllBelow<CrashableObject>();
  CrashableObject *barrel = scenery.at(0), *nearCrate = scenery.at(1), *farCrate = scenery.at(2);
  Clamper* dummy = visitor.driver.Find("Dummy")->Get<IHitPointsSystem>()->HitPoints();
  visitor.TakeTheRifle();
  visitor.GoTo(-0.3f, -18.5f);
  visitor.Picture("arena-breakables");
  visitor.GoTo(-0.3f, -16);
  visitor.LookAt(barrel->transform->Position() + engine::Vector3{0, 0.7f, 0});
  visitor.input.Press(Key::Primary);
  // Stops as soon as the barrel has burst. A fixed time could run on into the blast, and the near
  // crate would already be broken at the check below.
  RunUntil(
      visitor, "the barrel bursts", [&] { return barrel->IsCrashed(); }, 2);
  visitor.input.Release(Key::Primary);
  // The wait may also have ended at its limit, and then the checks that follow would mean nothing.
  ASSERT_TRUE(barrel->IsCrashed());
  EXPECT_FALSE(nearCrate->IsCrashed());  // the blast is still on its way
  visitor.Run(0.3);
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

  // Has to be in place before he dies, since his death in the pool reports this error.
  engine::ExpectedError nobodysFrag("Performer is null!");
  int deaths = 0;
  visitor.Player()->object->Get<IUnitController>()->OnDeath().Add(visitor.Player(),
                                                                  [&](IUnitController*, IPerformer* cause) {
                                                                    EXPECT_EQ(cause->PerformerType(), "acid");
                                                                    deaths++;
                                                                  });
  // He goes in, out and in again within 0.3 seconds, and that must not kill him twice. The 8.5
  // seconds that follow cover his death and his return: he then stands at x = 3 instead of 20.
  for (const float z : {-14, -18, -14}) visitor.GoTo(20, z);
  visitor.Run(8.5);
  EXPECT_EQ(deaths, 1);
  EXPECT_NEAR(visitor.Player()->Position().x, 3, 0.1);
  EXPECT_NEAR(leaf->LocalEulerAngles().y, 0, 1);
}

TEST(Arena, HeWalksThroughTheDoorFromEitherSide) {
  Visitor visitor;
  const engine::Transform* leaf = visitor.driver.Find("Door/Leaf")->transform;
  // Brings the angle between -180 and 180, so a leaf turned the other way reads -90 and not 270.
  const auto yaw = [&] { return std::remainder(leaf->LocalEulerAngles().y, 360); };
  for (const float way : {1, -1}) {
    // How far he is beyond the door in his own direction. Both ways begin at -4: from x = 9 it is
    // (9 - 13) * 1, from x = 17 it is (17 - 13) * -1.
    const auto past = [&] { return (visitor.Player()->Position().x - 13) * way; };
    visitor.GoTo(13 - 4 * way, -20);
    visitor.LookAt({13, 1.4f, -20});
    EXPECT_NEAR(yaw(), 0, 1);
    visitor.input.Press(Key::W);
    RunUntil(
        visitor, "he is at the door", [&] { return past() >= -1.4f; }, 4);
    visitor.Picture(way > 0 ? "arena-door-east" : "arena-door-west");
    RunUntil(
        visitor, "he is in the door", [&] { return past() >= 0; }, 4);
    EXPECT_GT(yaw() * way, 60);  // away from him
    // W has been down since the start of the walk; this keeps him going and lets go at the end.
    // The pause then gives the leaf time to close, which the next pass relies on.
    visitor.Hold(Key::W, 0.8);
    visitor.Run(1.7);
    EXPECT_GT(past(), 3);
    EXPECT_NEAR(yaw(), 0, 1);
  }
}

TEST(Arena, ACrateFallsIntoThreePiecesAtTheThirdShot) {
  Visitor visitor;
  CrashableObject* crate = visitor.driver.Find("Breakables")->GetAllBelow<CrashableObject>().at(2);
  visitor.TakeTheRifle();
  visitor.GoTo(7.5f, -15.8f);
  visitor.LookAt(crate->transform->Position() + engine::Vector3{0, 0.7f, 0});
  for (int shot = 0; shot < 3; shot++) {
    EXPECT_FALSE(crate->IsCrashed());
    // Short enough for one round, and the pause keeps the shots apart. The check before each shot
    // shows that two are not enough.
    visitor.Hold(Key::Primary, 0.06);
    visitor.Run(0.3);
  }
  visitor.Picture("arena-crate");
  EXPECT_FALSE(crate->object->IsActive());
  visitor.Run(2);
  // With another number the loop would check the wrong set of pieces, or none at all.
  ASSERT_EQ(crate->crashModels.size(), 3u);
  for (engine::SceneObject* piece : crate->crashModels) {
    EXPECT_TRUE(piece->IsActive());
    // The pieces have come down by now: above 0 they haven't fallen through the floor, and below
    // 0.8 they are close to it.
    EXPECT_THAT(piece->transform->Position().y, testing::AllOf(testing::Gt(0), testing::Lt(0.8)));
  }
  // The smoke outlasts the first two seconds and has cleared one second later.
  EXPECT_TRUE(visitor.scenes.Find("Smoke(Clone)"));
  visitor.Run(1);
  EXPECT_FALSE(visitor.scenes.Find("Smoke(Clone)"));
}

TEST(Arena, BonusesAreFelt) {
  Visitor visitor;
  // Start and time are the same at each call, so the ratio of two strides is the ratio of the
  // speeds. Adding 22 takes off the start at z = -22.
  const auto stride = [&] {
    visitor.GoTo(-8, -22);
    visitor.Hold(Key::W, 0.5);
    return visitor.Player()->Position().z + 22;
  };
  const auto reloadsAtOnce = [&] {
    Clamper* magazine =
        visitor.Player()->object->GetBelow<WeaponBehavior>()->object->Get<ISettingsContainer>()->GetSetting(
            SettingName::Cage);
    // One round has to go first: a full magazine would pass as reloaded without a reload.
    visitor.Hold(Key::Primary, 0.06);
    visitor.driver.Press(Key::R);
    visitor.Run(0.5);
    return magazine->Peaked();
  };
  visitor.GoTo(-4, -20);
  visitor.Picture("arena-bonuses");
  // Has to be measured before he takes the bonus, as the measure for the faster stride.
  const float slow = stride();
  visitor.GoTo(-3, -17);
  visitor.Run(2.1);
  EXPECT_NEAR(stride() / slow, 1.6, 0.1);

  visitor.TakeTheRifle();
  visitor.GoTo(-5, -17);
  EXPECT_TRUE(reloadsAtOnce());
  // Fifteen seconds outlast the bonus. A reload then needs longer again than the half second it is
  // given above.
  visitor.Run(15);
  EXPECT_FALSE(reloadsAtOnce());
}

TEST(Arena, TheHideoutsStandElsewhereAtTheNextStart) {
  Visitor visitor;
  // Equal layouts fall together in the set. More than one entry at the end means that at least one
  // start differed, so a single repeat among the three is allowed.
  std::set<std::vector<std::string>> layouts;
  for (int start = 1; start <= 3; start++) {
    std::vector<std::string> places;
    for (HideoutMono* hideout : visitor.scenes.All<HideoutMono>())
      places.push_back(Value(hideout->transform->Position()).ToText());
    EXPECT_LE(places.size(), 3u);
    layouts.insert(places);
    if (start < 3) {
      // Set directly, because GoTo() would put him on the ground.
      visitor.Player()->SetPosition({0, 26, -22});
      visitor.LookAt({0, 0, 2});
      visitor.Picture("arena-hideouts-" + std::to_string(start));
      // The match is broken off, and the next one is started when the load has finished.
      ExtensionsBase::Reaction(StaticType::UI, Message::Disconnect);
      visitor.RunUntilLoaded();
      visitor.StartMatch();
    }
  }
  EXPECT_GT(layouts.size(), 1u);
}

TEST(Arena, TheRifleFellsATargetAgainAndAgainAndIsReloaded) {
  Visitor visitor;
  visitor.Picture("arena-range");
  const std::string brought = visitor.Weapon();
  visitor.Hold(Key::W, 1.5);
  EXPECT_GT(visitor.Player()->Position().z, -16);
  EXPECT_EQ(visitor.Weapon(), brought) << "the straight way leads past the pads";
  visitor.TakeTheRifle();
  const auto rounds = [&] {
    return visitor.driver.Text("Magazine/Cage") + " / " + visitor.driver.Text("Magazine/Reserve");
  };
  EXPECT_EQ(rounds(), "20 / 60");
  // Done twice, because the target has to rise and be felled again: it is down right after the
  // shot and back at full health 7.1 seconds later.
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
  // Two rounds were fired, so the reload takes 2 of the 60 and fills the magazine up to 20.
  EXPECT_EQ(rounds(), "20 / 58");
  visitor.input.TurnWheel({0, 1});
  visitor.Run(0.5);
  visitor.input.TurnWheel({0, -1});
  visitor.Run(0.5);
  EXPECT_EQ(rounds(), "20 / 58") << "it is as he has put it away";
  visitor.GoTo(9, -17);
  EXPECT_EQ(rounds(), "20 / 120");
}

TEST(Arena, TheWheelChangesBetweenClubAndBazooka) {
  Visitor visitor;
  // Two pads give two weapons. The bazooka is taken last, so it is in hand at the shot, and one
  // turn of the wheel leads to the club.
  visitor.GoTo(-1, -17);
  visitor.GoTo(5, -17);
  visitor.GoTo(3, -14);
  visitor.Hold(Key::Primary, 0.2);
  visitor.Picture("arena-rocket");
  // Goes by single frames to stop on the one in which Boris falls, before the blast gets to Dario.
  // A hundred frames are the limit if the rocket misses.
  for (int i = 0; i < 100 && !visitor.Target("Boris")->Minimum(); i++) visitor.driver.Frame();
  EXPECT_TRUE(visitor.Target("Boris")->Minimum());
  EXPECT_FALSE(visitor.Target("Dario")->Minimum());  // the blast is still on its way
  visitor.Run(0.2);
  visitor.Picture("arena-blast");
  EXPECT_TRUE(visitor.Target("Dario")->Minimum());
  // Hugo is out of reach of the blast. His full health here is what lets the blow with the club
  // show below.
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
  // The arc is drawn while the key is down, and the grenade flies when it is released.
  visitor.Run(0.1);
  EXPECT_TRUE(visitor.driver.Get<engine::LineRenderer>("Line_Launcher")->IsOn());
  visitor.Picture("arena-arc");
  visitor.input.Release(Key::Primary);
  visitor.Run(2.5);
  // Together the two checks say that he is hurt but still standing.
  EXPECT_FALSE(visitor.Target("Boris")->Peaked());
  EXPECT_FALSE(visitor.Target("Boris")->Minimum()) << "It takes two";
  visitor.Hold(Key::Primary, 0.1);
  visitor.Run(2.5);
  EXPECT_TRUE(visitor.Target("Boris")->Minimum());

  visitor.GoTo(1, -17);
  visitor.input.Press(Key::Primary);
  visitor.Run(0.1);
  engine::Transform* preview = visitor.driver.Find("TurretHologram(Clone)")->transform;
  const float before = preview->Position().x;
  // He moves one metre along x with the key still down, and the preview goes with him, its height
  // staying at 0.
  visitor.GoTo(2, -16);
  EXPECT_NEAR(preview->Position().x, before + 1, 0.01);
  EXPECT_NEAR(preview->Position().y, 0, 0.01);
  visitor.Picture("arena-preview");
  visitor.input.Release(Key::Primary);
  visitor.Run(0.1);
  // The turret has to stand at exactly the place that the preview showed.
  EXPECT_EQ(visitor.driver.Find("TurretWeapon(Clone)")->transform->Position(), preview->Position());
}

TEST(Arena, BearsAnyHandlingAndLeavingInTheMiddleOfIt) {
  // Both errors are declared before the visitor and so are destroyed after him. They still apply
  // while he is torn down.
  engine::ExpectedError overkill("Hit Points MINIMUM!", engine::ExpectedError::anyNumber);
  engine::ExpectedError nobodysFrag("Performer is null!", engine::ExpectedError::anyNumber);
  Visitor visitor({.game = 1000});  // longer than the full run
  // The fixed seed gives the same handling on each run, so a failure can be repeated.
  engine::Random random(3);
  for (float x : {-7, -1, 1, 5, 7}) visitor.GoTo(x, -17);
  // The trigger stands here three times, so it gets three picks in eight.
  const Key keys[] = {Key::Primary, Key::Primary, Key::Primary, Key::R, Key::W, Key::A, Key::D, Key::Space};
  // A step lasts at most 0.2 seconds, so 4000 of them make no more than 800, within the 1000 of
  // the match.
  for (int32_t i = engine::RunLength(80, 4000); i > 0; i--) {
    const Key key = keys[random.Int(0, std::ssize(keys))];
    // Pressing and releasing are drawn independently, so keys stay down over several steps, and
    // some may still be down when he leaves.
    random.Int(0, 2) ? visitor.input.Press(key) : visitor.input.Release(key);
    if (random.Int(0, 6) == 0) visitor.input.TurnWheel({0, 1});
    visitor.input.ShiftMouse({random.Float(-30, 30), random.Float(-5, 5)});
    visitor.Run(random.Float(0.02f, 0.2f));
  }
  visitor.driver.Press(Key::Escape);
  visitor.Run(0.4);
  visitor.LeaveMatch();
  visitor.Run(5);
  EXPECT_EQ(visitor.scenes.Name(), "lobby");
  EXPECT_TRUE(visitor.scenes.All<IWeaponBehaviour>(true).empty());
}

}  // namespace

}  // namespace Morvik
