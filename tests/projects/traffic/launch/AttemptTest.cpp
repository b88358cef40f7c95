/*
 * Plays attempts of the launch game in a simulated client and checks how a run starts, flies and
 * ends. Each test builds its own LaunchGame, moves time on in frames and reads back the recorded
 * messages, the state of car and driver, and the scale of the clock. The usual order is Start, a
 * drive to some distance along z, a press and release of the button, a wait for the result, and
 * ToHangar before the next attempt. Messages pile up until they are cleared, so a test that waits
 * for a second one has to clear them first.
 */
#include <gmock/gmock.h>

#include "core/messages/Message.h"
#include "core/services/BehaviourBase.h"
#include "core/services/ExtensionsBase.h"
#include "engine/device/Input.h"
#include "engine/maths/Quaternion.h"
#include "engine/physics/Body.h"
#include "projects/traffic/CamState.h"
#include "projects/traffic/data/launch/DataChallengeVelkarro.h"
#include "projects/traffic/data/launch/DataUnitVelkarro.h"
#include "projects/traffic/launch/driver/RagdollController.h"
#include "projects/traffic/launch/driver/UnitPartPhys.h"
#include "projects/traffic/launch/run/GameControllerVelkarro.h"
#include "projects/traffic/launch/run/StatisticDataVelkarro.h"
#include "projects/traffic/launch/stages/StageLogic.h"
#include "projects/traffic/launch/vehicle/VehicleVelkarro.h"
#include "tests/projects/traffic/launch/LaunchGame.h"
#include "tests/support/ExpectedError.h"
#include "ui/pages/Page.h"
#include "world/input/Axis.h"
#include "world/input/IInput.h"
#include "world/rules/GamePhase.h"

namespace Morvik {
namespace {

using engine::Vector3;
using testing::ElementsAre;

// Keeps the order and the repeats, so a phase that is announced twice in a row appears twice.
// Callers read back() as the present phase, which needs at least one recorded phase.
std::vector<GamePhase> Phases(const LaunchGame& game) {
  std::vector<GamePhase> phases;
  for (const auto& entry : game.messages.Entries()) {
    if (entry.message == Message::GamePhase) phases.push_back(entry.parameters.Get<GamePhase>());
  }
  return phases;
}

DataChallengesVelkarro* Challenges() {
  return ExtensionsBase::GetDatas<DataChallengesVelkarro>(ReferenceType::Scenes);
}

TEST(Attempt, BeginsWithAFlyOverAndEndsWithTheDriversRest) {
  LaunchGame game;
  const double start = game.client.clock.NowExact();
  // The request of this page starts the fly-over, and ToBattle marks its end.
  ExtensionsBase::Reaction(StaticType::UI, Message::RequestPage, {Page::BattleStartCounter});
  while (game.messages.Count(Message::ToBattle) == 0) game.client.Frame(0.02);
  // Three full clips would take 6 seconds. The tolerance leaves room for the frames of 0.02 by
  // which the end is noticed.
  EXPECT_NEAR(game.client.clock.NowExact() - start, 4, 0.1) << "three clips of two seconds are cut short";
  game.client.Run(0.2);
  ASSERT_TRUE(game.DriveTo(104));
  game.Throw(25);
  game.client.Run(0.5);
  // The list is exact, so a phase that is missing, added or out of order fails here. Moving is
  // expected twice.
  EXPECT_THAT(Phases(game), ElementsAre(GamePhase::Game, GamePhase::WaitingForStart, GamePhase::Moving,
                                        GamePhase::Moving, GamePhase::Aiming, GamePhase::Fly));
  EXPECT_GT(game.Place().y, 8);
  ASSERT_TRUE(game.RunToResult());
  EXPECT_GT(game.Score()->Result()->current, 60);
  EXPECT_LT(game.Driver()->rigidbody->Velocity().Length(), 1);
  // A limb whose joint gave way would be left behind somewhere along the flight, far more than 1.2
  // from his body.
  for (const UnitPartPhys* part : game.Driver()->Parts())
    EXPECT_LT(part->transform->Position().DistanceTo(game.Place()), 1.2f) << "he stays in one piece";
}

TEST(Attempt, ShowsANewStageOnlyOnceFromTheAir) {
  LaunchGame game;
  const auto secondsToStart = [&] {
    // Without this the ToBattle of the first fly-over would still be counted, and the second
    // measurement would end before its first frame.
    game.messages.Clear();
    const double start = game.client.clock.NowExact();
    ExtensionsBase::Reaction(StaticType::UI, Message::RequestPage, {Page::BattleStartCounter});
    while (game.messages.Count(Message::ToBattle) == 0) game.client.Frame(0.02);
    return game.client.clock.NowExact() - start;
  };
  EXPECT_GT(secondsToStart(), 3);
  game.ToHangar();  // from the menu of the run, before the car is away
  EXPECT_LT(secondsToStart(), 0.5);
}

TEST(Attempt, TheCarWaitsInItsPlaceInTheMenu) {
  LaunchGame game;
  const Vector3 place = game.Car()->transform->Position();
  game.Start();
  ASSERT_TRUE(game.DriveTo(60));  // its wheels still turn when the player leaves
  game.ToHangar();
  // A minute is long enough for a slow creep to add up to more than the permitted 0.1.
  game.client.Run(60);
  EXPECT_LT(game.Car()->transform->Position().DistanceTo(place), 0.1f);
  // A forward z of 0.999 allows a turn of about 2.5 degrees from straight ahead.
  EXPECT_GT(game.Car()->transform->Forward().z, 0.999f);
}

// As after a crash into a rail.
TEST(Attempt, ACarThatBacksUpTurnsTowardsTheRamp) {
  // At either angle the car stands across the track with a forward z of 0, so the 0.05 below asks
  // for a turn of about 3 degrees towards the ramp. Both signs are needed, as the car must choose
  // its direction of turning.
  for (float angle : {-90.0f, 90.0f}) {
    LaunchGame game;
    game.Start();
    ASSERT_TRUE(game.DriveTo(60));
    // The speed has to go before the turn, or the car would slide on along its old way while it
    // should be backing up.
    game.Car()->rigidbody->SetVelocity({});
    game.Car()->rigidbody->SetRotation(engine::Quaternion::Euler({0, angle, 0}));
    BehaviourBase::InputController()->SetExternalAxis(Axis::Vertical, -1);
    game.client.Run(1.2);
    EXPECT_GT(game.Car()->transform->Forward().z, 0.05f) << angle;
  }
}

// A physics step between the release and the launch must not take the speed of the car away.
TEST(Attempt, ThrowsTheDriverWithTheSpeedOfTheCar) {
  // The lengths lie below, at and above 0.02, so that the number of physics steps within the frame
  // of the launch differs.
  for (double frame : {0.005, 0.02, 0.05}) {
    LaunchGame game;
    game.Start();
    VehicleVelkarro* car = game.Car();
    car->catapultForce = 1;
    car->SetNitro(5);
    // Asks for 6 where 5 is the most, so the value must stay at 5 and the launch below starts from
    // a full supply.
    car->SetNitro(car->Nitro()->current + 1);
    EXPECT_EQ(car->Nitro()->current, 5);
    car->rigidbody->SetVelocity({0, 0, 20});
    game.Button(ButtonMode::Down);
    game.Button(ButtonMode::Up);
    // Press and release both come before this single frame, so the whole launch has to happen
    // within it.
    game.client.Frame(frame);
    EXPECT_NEAR(game.Driver()->rigidbody->Velocity().Length(), 73, 0.5) << frame;
  }
}

TEST(Attempt, TheWorldNearlyStandsWhileThePlayerAims) {
  LaunchGame game;
  game.Start();
  const engine::Clock& clock = game.client.clock;
  game.Button(ButtonMode::Down);
  // Ten frames make 0.2 seconds, by which the slowing down must be complete.
  for (int i = 0; i < 10; i++) game.client.Frame(0.02);
  EXPECT_NEAR(clock.Scale(), 0.01f, 1e-4f);
  // At a scale of 0.01 these 0.4 seconds are just 0.004 in the world, yet the angle must get to
  // 45. It therefore cannot depend on the slowed time.
  for (int i = 0; i < 20; i++) game.client.Frame(0.02);
  EXPECT_NEAR(game.Car()->AimAngle()->current, 45, 0.01f);
  game.Button(ButtonMode::Up);
  for (int i = 0; i < 11; i++) game.client.Frame(0.02);
  EXPECT_NEAR(clock.Scale(), 0.75f, 1e-4f);

  // The second half leaves for the hangar with the button still down. No release comes to put the
  // clock right, so the way back has to do it.
  game.ToHangar();
  game.Start();
  game.Button(ButtonMode::Down);
  game.client.Run(1);
  game.ToHangar();
  EXPECT_EQ(clock.Scale(), 1);
  EXPECT_TRUE(game.Game()->IsRunning()) << "the next attempt is ready at once";
}

TEST(Attempt, TheRampLeavesTimeToFindTheButton) {
  LaunchGame game;
  game.Start();
  ASSERT_TRUE(game.DriveTo(98));
  // No button was pressed: reaching the ramp is enough to begin the aiming and its slower time.
  EXPECT_EQ(Phases(game).back(), GamePhase::Aiming);
  EXPECT_NEAR(game.client.clock.Scale(), game.Car()->timeScaleRamp, 1e-4f);
  ASSERT_TRUE(game.RunToResult());
  EXPECT_EQ(game.client.clock.Scale(), 1) << "nobody was thrown";
}

// He steers into them all the way up.
TEST(Attempt, TheRailsKeepTheCarUprightOnTheRamp) {
  // The values are the x towards which he steers, on both sides. 5.8 lies just beyond the 5.5
  // checked below, 9 far beyond it.
  for (float side : {-7.0f, 5.8f, 9.0f}) {
    LaunchGame game;
    game.Start();
    const engine::Transform* car = game.Car()->transform;
    // Steers in two stages: the distance to the side gives a wanted heading, and the error of the
    // heading gives the hand. For side 9 with the car at x 0, 0.54 is cut to a heading of 0.2. If
    // the car already heads 0.1 that way, the hand is 0.6; if it heads straight on, 1.2 is cut to
    // 1.
    const std::function<float()> hand = [&] {
      const float heading = std::clamp((side - car->Position().x) * 0.06f, -0.2f, 0.2f);
      return std::clamp((heading - car->Forward().x) * 6, -1.0f, 1.0f);
    };
    ASSERT_TRUE(game.DriveTo(84, hand));
    // Before the ramp the car must really be outside, or the rails would have nothing to do and
    // the checks below would prove nothing.
    EXPECT_GT(std::abs(car->Position().x), 5.5f) << side;
    for (float z = 92; z <= 108; z += 4) {
      ASSERT_TRUE(game.DriveTo(z, hand)) << side;
      EXPECT_LT(std::abs(car->Position().x), 5.5f) << side << " at " << z;
      // 0.93 corresponds to a tilt of about 22 degrees.
      EXPECT_GT(car->Up().y, 0.93f) << side << " at " << z;
    }
  }
}

// Takes an index into the list of cars, not an id, and at() refuses one beyond its end. Its
// callers use it after the game is built and before Start.
void Choose(int32_t car) {
  auto* cars = ExtensionsBase::GetDatas<DataUnitsVelkarro>(ReferenceType::Units);
  DataUnitVelkarro* chosen = cars->ItemsOf<DataUnitVelkarro>().at(car);
  chosen->SetBought(true);
  cars->SetCurrent(chosen);
}

TEST(Attempt, TheRailsNeitherSpinNorRollAFastCar) {
  struct Case {
    int32_t car;
    float from;  // where the player begins to steer into the rails
  };
  for (const Case& test : {Case{2, 50}, Case{4, 50}, Case{4, 62}}) {
    SCOPED_TRACE(testing::Message() << "car " << test.car << " from " << test.from);
    LaunchGame game;
    Choose(test.car);
    game.Start();
    ASSERT_TRUE(game.DriveTo(test.from));
    const engine::Transform* car = game.Car()->transform;
    // No component of a direction exceeds 1, so the first sample replaces these values.
    float ahead = 1, up = 1;
    // The hand doubles as a probe: while it steers at a steady 0.3 it keeps the worst heading and
    // tilt of the drive. Whether the car gets to 110 is not asserted here.
    game.DriveTo(110, [&] {
      ahead = std::min(ahead, car->Forward().z);
      up = std::min(up, car->Up().y);
      return 0.3f;
    });
    // Above 0 the car never turned as far as sideways, and above 0.8 it never leaned more than
    // about 37 degrees.
    EXPECT_GT(ahead, 0);
    EXPECT_GT(up, 0.8f);
  }
}

// As after fetching the second bottle: the player turns too far, and lets go.
TEST(Attempt, AFastCarDoesNotStickToTheRails) {
  // The z at which the player lets go of the wheel.
  for (float end : {62.0f, 70.0f, 85.0f}) {
    LaunchGame game;
    Choose(2);
    game.Start();
    const engine::Transform* car = game.Car()->transform;
    float slowest = 99;
    ASSERT_TRUE(game.DriveTo(98, [&] {
      const float z = car->Position().z;
      // Speeds before 65 are left out, so the lower ones from the start of the drive cannot count
      // as being stuck.
      if (z > 65) slowest = std::min(slowest, game.Car()->rigidbody->Velocity().Length());
      // Between 55 and the end he holds a heading of 0.3, about 17 degrees. At 0.2 the hand is
      // 0.6, and below about 0.13 it is fully turned. Afterwards it is 0.
      return z > 55 && z < end ? std::clamp((0.3f - car->Forward().x) * 6, -1.0f, 1.0f) : 0.0f;
    }));
    EXPECT_GT(slowest, 8) << end;
  }
}

// The rest of the car may still come into the zone that begins the ramp.
TEST(Attempt, AnEarlyLaunchStaysAFlight) {
  LaunchGame game;
  game.Start();
  game.DriveTo(90);
  while (Phases(game).back() != GamePhase::Aiming) game.client.Frame(0.005);
  game.Throw(40);
  game.client.Run(2);
  // If the zone took effect after the throw, Aiming would follow Fly in the list.
  EXPECT_EQ(Phases(game).back(), GamePhase::Fly);
}

TEST(Attempt, NobodyIsThrownBehindTheResult) {
  LaunchGame game;
  game.Start();
  game.Button(ButtonMode::Down);
  for (int i = 0; i < 10; i++) game.client.Frame(0.02);
  // The attempt fails while the button is held, so the release comes after the result and must not
  // launch anyone.
  game.Game()->FailCollision();
  game.Button(ButtonMode::Up);
  for (int i = 0; i < 20; i++) game.client.Frame(0.02);
  EXPECT_EQ(game.messages.Last(Message::GamePhase).Get<GamePhase>(), GamePhase::Moving);
  EXPECT_EQ(game.client.clock.Scale(), 1);
}

TEST(Attempt, AGamePadThrowsTheDriverToo) {
  LaunchGame game;
  game.Start();
  game.DriveTo(104);
  // Goes through the input device instead of the helper for the button, so the binding of the key
  // is tested as well.
  game.client.Of<engine::Input>().Press(engine::Key::PadSouth);
  game.client.Run(0.2);
  game.client.Of<engine::Input>().Release(engine::Key::PadSouth);
  game.client.Run(0.1);
  EXPECT_EQ(Phases(game).back(), GamePhase::Fly);
}

TEST(Attempt, APauseDoesNotThrowTheDriver) {
  LaunchGame game;
  game.Start();
  game.DriveTo(104);
  game.client.Of<engine::Input>().Press(engine::Key::Space);
  for (int i = 0; i < 10; i++) game.client.Frame(0.02);
  // The first page opens the pause and the second leads back to the game. The key stays down
  // through both, a second each, and neither may pass for a release.
  for (const Page page : {Page::FastMenu, Page::GameMode}) {
    ExtensionsBase::Reaction(StaticType::UI, Message::RequestPage, {page});
    for (int i = 0; i < 50; i++) game.client.Frame(0.02);
    EXPECT_EQ(Phases(game).back(), GamePhase::Aiming);
  }
  game.client.Of<engine::Input>().Release(engine::Key::Space);
  for (int i = 0; i < 3; i++) game.client.Frame(0.02);
  EXPECT_EQ(Phases(game).back(), GamePhase::Fly);
}

TEST(Attempt, GoesOnAsSlowlyAsBeforeAPauseWhoseMenuFadesAtOnce) {
  LaunchGame game;
  game.Start();
  game.DriveTo(104);
  game.client.Of<engine::Input>().Press(engine::Key::Space);
  // A second of aiming lets the scale settle before it is remembered.
  for (int i = 0; i < 50; i++) game.client.Frame(0.02);
  const float scale = game.client.clock.Scale();
  for (const Page page : {Page::FastMenu, Page::GameMode}) {
    ExtensionsBase::Reaction(StaticType::UI, Message::RequestPage, {page});
    for (int i = 0; i < 25; i++) game.client.Frame(0.02);
    EXPECT_EQ(game.client.driver.IsActive("Pause(Clone)"), page == Page::FastMenu);
  }
  // Compared exactly, since the old scale has to come back and not merely a similar one.
  EXPECT_EQ(game.client.clock.Scale(), scale);
}

TEST(Attempt, EndsOnceInWhateverWay) {
  struct Case {
    const char* name;
    int32_t challenge;
    float hand;  // on the steering wheel
  };
  for (const Case& way : {Case{"over the ramp without a throw", 0, 0}, Case{"off the track", 0, 0.6f},
                          Case{"into the pool", 3, 0}}) {
    SCOPED_TRACE(way.name);
    LaunchGame game(way.challenge);
    game.Start();
    // The result is ignored, because the attempt may well end before 150.
    game.DriveTo(150, [&] { return way.hand; });
    EXPECT_TRUE(game.RunToResult(5));
    // Time for a second result to arrive, if another cause would end the same attempt again.
    game.client.Run(5);
    EXPECT_EQ(game.Results(), 1);
    EXPECT_EQ(game.Score()->Result()->current, 0);
    game.ToHangar();
    EXPECT_TRUE(game.Game()->IsRunning());
    EXPECT_LT(game.Car()->transform->Position().z, 10);
  }
}

TEST(Attempt, NinetyNineOfAHundredWin) {
  for (auto [part, hasWon] : {std::pair{0.989f, false}, {0.99f, true}}) {
    SCOPED_TRACE(part);
    LaunchGame game;
    game.Start();
    // With a maximum of 100 this gives 98.9 points, which lose, or 99, which win.
    game.Game()->GetBonus(nullptr, BonusType::AddPoints, true, part * game.Score()->Result()->max);
    game.Game()->OnResultPage();
    game.ToHangar();
    // The flag also serves as an index: a loss stays at challenge 0, a win moves on to 1.
    EXPECT_EQ(Challenges()->Current(), hasWon);
    EXPECT_EQ(game.Game()->CurrentStage()->object->name,
              hasWon ? "stages.skittles.first" : "stages.longjump.first");
  }
}

TEST(Challenges, TheirHighestTargetsCanBeReachedWithTheFirstOrTheSecondCar) {
  struct Case {
    int32_t challenge;
    std::vector<float> angles;  // of which one is enough
    int32_t nitro = 3;
    bool glides = false;
    size_t car = 0;
  };
  for (const Case& test :
       {Case{0, {14, 20}, 3, true, 1}, Case{1, {2, 6, 10, 14, 26, 34}, 0}, Case{2, {64, 70}, 3, true},
        Case{3, {8, 14}, 3, true}, Case{4, {2, 6, 14, 22, 30, 34}, 0}, Case{5, {46}}, Case{6, {2, 14}, 0},
        Case{7, {20, 26, 32}, 0}}) {
    SCOPED_TRACE(test.challenge);
    LaunchGame game(test.challenge + 600);
    auto* cars = ExtensionsBase::GetDatas<DataUnitsVelkarro>(ReferenceType::Units);
    cars->SetCurrent(cars->ItemsOf<DataUnitVelkarro>().at(test.car));
    bool isReached = false;
    // Tries the angles in turn until one passes, each in an attempt of its own.
    for (size_t i = 0; i < test.angles.size() && !isReached; i++) {
      game.Start();
      ASSERT_TRUE(game.DriveTo(102));
      // Set after the drive, so that nothing collected on the way changes the supply for the
      // throw.
      game.Car()->SetNitro(test.nitro);
      game.Throw(test.angles[i]);
      game.client.Frame(0.02);
      BehaviourBase::InputController()->SetExternalAxis(Axis::Vertical, test.glides ? 1 : 0);
      game.RunToResult();
      // Let go before the next attempt, or a gliding driver's input would carry over into the
      // following drive.
      BehaviourBase::InputController()->SetExternalAxis(Axis::Vertical, 0);
      // Has to be read before ToHangar, which moves on to the next challenge after a win.
      isReached = Challenges()->IsPassed();
      game.ToHangar();
    }
    EXPECT_TRUE(isReached);
  }
}

TEST(Attempt, AChallengeWithoutAStageLeavesTheHangarUsable) {
  LaunchGame game;
  // Stages are found by the names of their objects, so a new name makes the second stage
  // impossible to find.
  game.client.scenes.Find("stages.skittles.first")->name = "another";
  game.Start();
  game.Game()->GetBonus(nullptr, BonusType::AddPoints, true, 100.0f);
  game.Game()->OnResultPage();
  {
    // The block confines the expected error to the one change of stage that must cause it.
    engine::ExpectedError error("was not found");
    game.ToHangar();
  }
  EXPECT_EQ(game.Game()->CurrentStage(), nullptr);
  EXPECT_EQ(game.messages.Last(Message::SetPage).Get<Page>(), Page::Base);
  // Picks a challenge whose stage still exists, to show that the failed change has left nothing
  // behind that blocks the next.
  Challenges()->SetCurrent(2);
  game.ToHangar();
  EXPECT_EQ(game.Game()->CurrentStage()->object->name, "stages.highjump.first");
}

TEST(Attempt, TheCameraFilmsTheFlightAndTheLanding) {
  LaunchGame game(2);
  game.Start();
  game.DriveTo(104);
  game.Throw(35);
  ASSERT_TRUE(game.RunToResult());
  EXPECT_EQ(game.messages.Last(Message::SwitchCamera).Get<CamState>(), CamState::Perspective);
  EXPECT_GT(game.Score()->Result()->current, 15) << "he has hit the wall";
}

}  // namespace
}  // namespace Morvik
