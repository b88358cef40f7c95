/*
 * Runs the pursuit scene in a test client and checks its rules: how wrecks are counted and
 * replaced, when a run ends, how the cars handle and what the menu lets through. The fixture
 * starts the client and brings it to the menu; most tests then click Start, wreck cars with Crash
 * or place them by hand, let frames pass and read pages, messages and physics. Time only moves
 * through client.Run and client.Frame, so a check sees the state right after the last of these.
 * The last test lets PursuitDriver play whole runs.
 */
#include <gtest/gtest.h>

#include <cmath>

#include "core/messages/Message.h"
#include "core/services/ExtensionsBase.h"
#include "data/profile/IProfileCommon.h"
#include "engine/device/Device.h"
#include "engine/device/Input.h"
#include "engine/maths/Maths.h"
#include "engine/physics/Body.h"
#include "engine/physics/Wheel.h"
#include "engine/scene/Scenes.h"
#include "engine/ui/widgets/Slider.h"
#include "projects/traffic/pursuit/GameControllerPursuit.h"
#include "projects/traffic/pursuit/VehiclePursuit.h"
#include "tests/projects/traffic/pursuit/PursuitDriver.h"
#include "tests/support/MessageRecorder.h"
#include "tests/support/RunLength.h"
#include "tests/support/TestClient.h"
#include "ui/pages/IUI.h"
#include "ui/pages/Page.h"

namespace Morvik {
namespace {

using engine::Quaternion;
using engine::Vector3;

class PursuitTest : public testing::Test {
 protected:
  // The client is a member and so exists before this body runs. The agreement is sent by message
  // after two seconds, and another second passes before a test begins.
  PursuitTest() {
    client.Run(2);
    ExtensionsBase::Reaction(StaticType::UI, Message::PrivatePolicyAgreed);
    client.Run(1);
  }
  VehiclePursuit* Player() { return client.scenes.First<GameControllerPursuit>()->currentUnit; }
  // Takes the cars anew at each call and leaves out wrecks. The list is a copy, so a loop may
  // crash cars while it goes through it, but it won't meet the replacements that appear meanwhile.
  std::vector<VehiclePursuit*> Hunters() {
    std::vector<VehiclePursuit*> hunters;
    for (auto* car : client.scenes.All<VehiclePursuit>()) {
      if (car != Player() && !car->IsCrashed) hunters.push_back(car);
    }
    return hunters;
  }
  VehiclePursuit* Hunter(const std::string& name) {
    for (auto* car : Hunters()) {
      if (car->object->name == name) return car;
    }
    return nullptr;
  }
  Page CurrentPage() { return BehaviourBase::UI()->CurrentPage(); }

  void Hold(engine::Key key, bool held) {
    auto& input = client.Of<engine::Input>();
    if (input.IsHeld(key) != held) held ? input.Press(key) : input.Release(key);
  }

  TestClient client{{.project = "taxi", .scene = "pursuit"}};
};

TEST_F(PursuitTest, EachWreckBringsAnotherCarUntilTheLastOne) {
  client.Picture("pursuit-start");
  client.driver.Click("Start(Clone)/Start");
  client.Run(0.2);
  MessageRecorder messages(StaticType::UI);
  Hunters().front()->Crash();
  ASSERT_TRUE(Hunter("[Enemy][3]"));
  EXPECT_EQ(messages.Last(Message::QuestsRefreshed).Get<std::string>(), "DESTROY CARS: 1/20");
  // Wreck n brings the car with number n + 2: the first brought 3, the nineteenth brings 21. The
  // list is asked again each time because the wrecked car has dropped out of it.
  for (int32_t wreck = 2; wreck <= 19; wreck++) Hunters().back()->Crash();
  EXPECT_TRUE(Hunter("[Enemy][21]"));
  EXPECT_EQ(messages.Count(Message::RequestPage), 0);

  messages.Clear();
  // The twentieth wreck brings no replacement, so the number of hunters falls by one here, and the
  // result page is asked for once.
  const size_t left = Hunters().size();
  Hunters().back()->Crash();
  EXPECT_EQ(Hunters().size(), left - 1);
  EXPECT_EQ(messages.Count(Message::RequestPage), 1);
  EXPECT_EQ(messages.Entries().back().message, Message::QuestsRefreshed);
  EXPECT_EQ(messages.Last(Message::QuestsRefreshed).Get<std::string>(), "DESTROY CARS: 20/20");
  EXPECT_EQ(messages.Last(Message::QuestsRefreshed).Get<float>(), 1);
  EXPECT_EQ(CurrentPage(), Page::Result);
  EXPECT_TRUE(BehaviourBase::Profile()->AllowSave());

  // What happens behind the result doesn't count.
  messages.Clear();
  for (auto* hunter : Hunters()) hunter->Crash();
  Player()->Crash();
  EXPECT_EQ(messages.Count(Message::RequestPage), 0);
  EXPECT_EQ(messages.Count(Message::QuestsRefreshed), 0);
  EXPECT_TRUE(Hunters().empty());
  client.Run(1);
  client.Picture("pursuit-won");
  client.driver.Click("Result(Clone)/Window/Again");
  client.Run(0.5);
  EXPECT_EQ(CurrentPage(), Page::GameMode);
  EXPECT_FALSE(Hunters().empty());
  EXPECT_FALSE(Player()->IsCrashed);
}

TEST_F(PursuitTest, OnlyOneOfTwoQuickClicksInTheMenuCounts) {
  // No frame runs between the two clicks. It is left open which one wins, but driving and the open
  // settings must exclude each other, in both orders.
  for (const auto& [first, second] : {std::pair{"Start(Clone)/Start", "Start(Clone)/Settings"},
                                      std::pair{"Start(Clone)/Settings", "Start(Clone)/Start"}}) {
    SCOPED_TRACE(first);
    client.driver.Click(first);
    client.driver.Click(second);
    client.Run(1);
    const bool isDriving = CurrentPage() == Page::GameMode;
    EXPECT_EQ(Player()->InputOn, isDriving);
    EXPECT_EQ(client.driver.IsActive("Settings(Clone)"), !isDriving);
    // Back to the menu, since the second pair uses the same client.
    ExtensionsBase::Reaction(StaticType::UI, Message::ToHangar, {Page::Base});
    client.Run(1);
  }
}

TEST_F(PursuitTest, ANewHunterStartsAwayFromThePlayerAndFacesHim) {
  client.driver.Click("Start(Clone)/Start");
  client.Run(0.2);
  for (int32_t i = 0; i < 10; i++) {
    Hunters().front()->Crash();
    const Vector3 player = Player()->transform->Position();
    const VehiclePursuit* fresh = Hunters().back();
    // The height is left out, so that only the direction and distance on the ground count.
    const Vector3 way = (player - fresh->transform->Position()).Scaled({1, 0, 1});
    EXPECT_LT(engine::Maths::Angle(fresh->transform->Forward(), way), 5);
    // Anything from 49.5 to 100.5 metres will do.
    EXPECT_NEAR(way.Length(), 75, 25.5f);
  }
}

TEST_F(PursuitTest, TheTaxiTurnsRoundWithoutASpin) {
  client.driver.Click("Start(Clone)/Start");
  client.Run(0.2);
  VehiclePursuit* car = Player();
  for (VehiclePursuit* hunter : Hunters()) hunter->Crash();
  // The wrecks have been replaced, so the new hunters are kept from driving instead of being
  // wrecked as well.
  for (VehiclePursuit* hunter : Hunters()) hunter->InputOn = false;
  car->SetPosition({40, 0, -85});
  // He faces along z, builds up speed for three seconds and then holds right for another three.
  car->rigidbody->SetRotation(Quaternion::Identity());
  Hold(engine::Key::W, true);
  client.Run(3);
  Hold(engine::Key::D, true);
  for (int32_t i = 0; i < 30; i++) {
    client.Run(0.1);
    const Vector3 velocity = car->rigidbody->Velocity();
    // The angle between where the car points and where it moves is its slide. ASSERT ends the test
    // at the first bad tenth of a second, and i tells which one it was.
    ASSERT_LT(engine::Maths::Angle(car->transform->Forward(), velocity), 15) << "after " << i;
    ASSERT_GT(velocity.Length(), 12);
  }
  // Below -0.9 means that he has turned to within about 26 degrees of the opposite direction.
  EXPECT_LT(car->transform->Forward().z, -0.9f);
}

TEST_F(PursuitTest, TheBarStaysWhereALostRunHasEnded) {
  client.driver.Click("Start(Clone)/Start");
  client.Run(0.2);
  for (int32_t wreck = 0; wreck < 5; wreck++) Hunters().back()->Crash();
  Player()->Crash();
  client.Run(0.5);
  ASSERT_EQ(CurrentPage(), Page::Result);
  // Five wrecks of twenty make 0.25, a value that a float holds exactly.
  EXPECT_EQ(client.driver.Find("Run/Way")->Get<engine::Slider>()->Value(), 0.25f);
}

TEST_F(PursuitTest, WrecksAndHuntersStopWhenTheyHaveHim) {
  client.driver.Click("Start(Clone)/Start");
  client.Run(1);  // they still accelerate
  // This leaves a wreck in the scene besides the hunters, so that the loop below sees both kinds
  // and the player, too.
  Hunters().front()->Crash();
  Player()->Crash();
  client.Run(5);
  for (const VehiclePursuit* car : client.scenes.All<VehiclePursuit>()) {
    EXPECT_LT(car->rigidbody->Velocity().Length(), 0.2f) << car->object->name;
    for (const auto* wheel : car->object->GetAllBelow<engine::Wheel>())
      EXPECT_EQ(wheel->motorTorque, 0) << car->object->name;
  }
  EXPECT_EQ(client.driver.Text("Run/Speed/Value"), "0");
}

TEST_F(PursuitTest, ACrashThatADeveloperLooksAtEndsNothingInTheMenu) {
  client.Of<engine::Device>().isEditor = true;
  client.driver.Click("Start(Clone)/Start");
  client.Run(0.2);
  Player()->Crash();
  client.Run(1);
  ExtensionsBase::Reaction(StaticType::UI, Message::ToHangar, {Page::Base});
  // Time enough for anything the crash may have set going to show itself; the page must still be
  // the menu.
  client.Run(5);
  EXPECT_EQ(CurrentPage(), Page::Base);
}

TEST_F(PursuitTest, TheMotorRestsAtFullSpeedAndTheBrakesHoldWithoutThrottle) {
  client.driver.Click("Start(Clone)/Start");
  client.Run(0.2);
  VehiclePursuit* car = Player();
  for (auto* hunter : client.scenes.All<VehiclePursuit>()) {
    // Wrecking them would bring new ones, so they are switched off.
    if (hunter != car) hunter->object->SetActive(false);  // or one may reach him meanwhile
  }
  const auto motor = [&] {
    float torque = 0;
    for (auto* wheel : car->object->GetAllBelow<engine::Wheel>()) torque += wheel->motorTorque;
    return torque;
  };
  // No key is held here, so the motor pulls by itself. The sum over all wheels must be twice the
  // motor value of the car.
  EXPECT_EQ(motor(), 2 * car->motor);
  // The 2 on top keep him above his limit for the one frame that follows.
  car->rigidbody->SetVelocity(car->transform->Forward() * (car->maxMagnitude + 2));
  client.Frame(0.02);
  EXPECT_EQ(motor(), 0);

  // Reads the sum while the key is still held, then lets go and gives the car two seconds to
  // recover before the next key is tried.
  const auto brakes = [&](engine::Key key) {
    Hold(key, true);
    client.Run(0.5);
    float torque = 0;
    for (auto* wheel : car->object->GetAllBelow<engine::Wheel>()) torque += wheel->brakeTorque;
    Hold(key, false);
    client.Run(2);
    return torque;
  };
  EXPECT_EQ(brakes(engine::Key::W), 0);
  EXPECT_EQ(brakes(engine::Key::S), 0);
  EXPECT_EQ(brakes(engine::Key::Space), 2 * car->brakes);
}

// Both aim at where he is, and he is gone.
TEST_F(PursuitTest, HuntersFromBothSidesWreckEachOther) {
  client.driver.Click("Start(Clone)/Start");
  client.Run(0.2);
  VehiclePursuit* car = Player();
  const auto hunters = Hunters();
  for (size_t i = 2; i < hunters.size(); i++) hunters[i]->Crash();
  for (int32_t side : {0, 1}) {
    VehiclePursuit* hunter = hunters[static_cast<size_t>(side)];
    // Side 0 stands at x = -20 and faces right, side 1 at x = 20 and faces left. Both are on the
    // line z = -50, 40 metres apart, and he starts between them, pointing away from that line.
    hunter->SetPosition({static_cast<float>(side * 40 - 20), 0, -50});
    hunter->rigidbody->SetRotation(Quaternion::Euler(0, side ? -90 : 90, 0));
  }
  car->SetPosition({0, 0, -52});
  car->rigidbody->SetRotation(Quaternion::Euler(0, 180, 0));
  Hold(engine::Key::W, true);
  // At most three seconds. The loop ends with the wreck of the first hunter, so the second must be
  // wrecked by that same frame to pass.
  for (int32_t i = 0; i < 150 && !hunters[0]->IsCrashed; i++) client.Frame(0.02);
  Hold(engine::Key::W, false);
  EXPECT_TRUE(hunters[0]->IsCrashed && hunters[1]->IsCrashed);
  EXPECT_FALSE(car->IsCrashed);
  client.Picture("pursuit-lured");
}

TEST_F(PursuitTest, AGhostMeetsNoOtherCar) {
  VehiclePursuit* car = Hunters().front();
  const int32_t layer = car->object->Layer();
  // The ghost keeps its layer for at least 0.4 seconds and has the other one by 0.6.
  car->Start(car->ParallelWorld());
  client.Run(0.4);
  EXPECT_EQ(car->object->Layer(), layer);
  client.Run(0.2);
  EXPECT_EQ(car->object->Layer(), engine::Layers::Find("ParallelWorld"));
}

// Each on its wheels and in the square. Whoever makes the hunters meet wrecks far more of them than somebody
// who only looks where he drives.
TEST_F(PursuitTest, ADriverWhoLuresThemWrecksMore) {
  const int32_t runs = engine::RunLength(4, 60);
  constexpr int32_t longest = 300;  // tenths of a second
  client.driver.Click("Start(Clone)/Start");
  client.Run(0.2);
  const auto drive = [&](bool lures) {
    int32_t wrecks = 0;
    for (int32_t run = 0; run < runs; run++) {
      MessageRecorder messages(StaticType::UI);
      // A new driver for each run starts with straight steering. His first Steer also lets go of A
      // and D, should the one before him have left them held.
      PursuitDriver driver(client, lures);
      // A run lasts 30 seconds at most and ends earlier when the result page comes. One Steer for
      // each 0.1 seconds is the pace the driver counts on.
      for (int32_t i = 0; i < longest && CurrentPage() == Page::GameMode; i++) {
        driver.Steer();
        client.Run(0.1);
        if (run == 0 && i == 80) client.Picture(lures ? "pursuit-luring" : "pursuit-run");
        for (auto* car : client.scenes.All<VehiclePursuit>()) {
          const Vector3 place = car->transform->Position();
          EXPECT_TRUE(std::abs(place.x) < 102 && std::abs(place.z) < 102 && place.y > -1 && place.y < 20)
              << car->object->name << " is at " << place.x << " " << place.y << " " << place.z;
          // A car that isn't wrecked may lean by less than 60 degrees.
          EXPECT_TRUE(car->IsCrashed || car->transform->Up().y > 0.5f) << car->object->name;
        }
      }
      EXPECT_LE(messages.Count(Message::RequestPage), 1);
      const std::string text = messages.Last(Message::QuestsRefreshed).Get<std::string>();
      // From "DESTROY CARS: 7/20" the part after the colon is " 7/20"; atoi skips the space and
      // stops at the slash, which gives 7.
      wrecks += std::atoi(text.substr(text.find(':') + 1).c_str());
      // Through the menu and back into battle, so that the next run starts afresh in the same
      // client.
      ExtensionsBase::Reaction(StaticType::UI, Message::ToHangar, {Page::Base});
      ExtensionsBase::Reaction(StaticType::UI, Message::ToBattle);
      client.Run(0.1);
    }
    return wrecks;
  };
  const int32_t careless = drive(false), luring = drive(true);
  printf("%d wrecks, and %d by luring\n", careless, luring);
  EXPECT_GE(luring, 2 * careless);
}

}  // namespace
}  // namespace Morvik
