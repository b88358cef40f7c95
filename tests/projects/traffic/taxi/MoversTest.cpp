/*
 * Tests the figures that walk about beside the road and in the menu. Send makes a mover from JSON
 * in a nearly empty scene and returns the animator of the figure that it has sent off; its
 * position and its "move" flag then tell what it does. The ways are tried in all three modes, then
 * a target and the case without figures. The walkers of the menu need the whole game instead, as
 * they depend on the player's input.
 */
#include <gtest/gtest.h>

#include <algorithm>

#include "engine/animation/Animator.h"
#include "engine/device/Input.h"
#include "engine/scene/SceneObject.h"
#include "projects/traffic/taxi/movers/SimpleMover.h"
#include "tests/projects/traffic/taxi/TaxiGame.h"
#include "tests/support/ExpectedError.h"
#include "tests/support/TestClient.h"

namespace Morvik {
namespace {

using engine::Vector3;

class Movers : public testing::Test {
 protected:
  // The figure that it sends off.
  engine::Animator* Send(const std::string& mover, const std::string& children) {
    // The mover's fields and its children come from the test, and "way" or "target" names one of
    // these children. There is just one figure to pick, so the random choice has no effect.
    engine::SceneObject* made =
        client.Make(R"({"SimpleMover": {"rotationSpeed": 50, )" + mover +
                    R"(, "randomObjects": ["People/Banker"]}, "children": {)" + children + "}}");
    // The figure is there only after a frame has passed.
    client.Frame(0.02);
    return made->GetBelow<engine::Animator>();
  }

  TestClient client{
      {.project = "taxi",
       .files = {{"Scenes/Empty.json", R"({"objects": {"Services": {"template": "System/Services"}}})"}},
       .scene = "Empty"}};
};

TEST_F(Movers, WalkTheirWayAsItsModeSays) {
  const Vector3 points[] = {{0, 0, 0}, {4, 0, 0}, {2, 0, 4}};
  for (const auto& [mode, order] :
       {std::pair{"PingPong", "0121012"}, {"Cycle", "0120120"}, {"OneWay", "012"}}) {
    SCOPED_TRACE(mode);
    engine::Animator* figure =
        Send(R"("way": "Way", "speed": 4, "defaultPoint": 0)",
             R"("Way": {"Way": {"mode": ")" + std::string(mode) + R"("}, "children": {"Point": [
          {"Waypoint": {"radius": 0.3}},
          {"Transform": {"position": [4, 0, 0]}, "Waypoint": {"radius": 0.3}},
          {"Transform": {"position": [2, 0, 4]}, "Waypoint": {"radius": 0.3}}]}})");
    // The points in the order of arrival, each noted once however many frames the figure spends
    // near it: to and fro gives 0121012. They lie at least 4 m apart, so it can't be near two at
    // once.
    std::string visited;
    // Seven names are enough for the endless modes. A one-way walk never gets there and uses up
    // its 12 s, which shows that it doesn't begin again.
    for (int32_t i = 0; i < 600 && visited.size() < 7; i++) {
      for (size_t point = 0; point < 3; point++) {
        const char name = static_cast<char>('0' + point);
        const bool isThere = figure->transform->Position().DistanceTo(points[point]) < 0.4f;
        if (isThere && (visited.empty() || visited.back() != name)) visited += name;
      }
      client.Frame(0.02);
    }
    EXPECT_EQ(visited, order);
    EXPECT_TRUE(figure->GetBool("move"));
  }
}

TEST_F(Movers, StayOnAWayOfOnePoint) {
  engine::Animator* figure =
      Send(R"("way": "Way", "speed": 2)",
           R"("Way": {"Way": {}, "children": {"Point": {"Waypoint": {"radius": 1}}}})");
  client.Run(2);
  // At a speed of 2 it could be 4 m away by now.
  EXPECT_LT(figure->transform->Position().Length(), 1);
}

// It stops as far away as it is fast.
TEST_F(Movers, StandAtTheirTarget) {
  engine::Animator* figure =
      Send(R"("target": "Door", "speed": 2)", R"("Door": {"Transform": {"position": [0, 0, 6]}})");
  // After a second it has gone about 2 of its 4 m and is still walking. Two seconds are enough for
  // the way, and it ends at 6 - 2 = 4.
  client.Run(1);
  EXPECT_TRUE(figure->GetBool("move"));
  client.Run(3);
  EXPECT_FALSE(figure->GetBool("move"));
  EXPECT_NEAR(figure->transform->Position().z, 4, 0.1);
}

TEST(TaxiMenu, ItsWalkersStandUntilSomebodyTouchesIt) {
  TaxiGame game;
  const auto walking = [&] {
    return std::ranges::count_if(game.client.scenes.All<SimpleMover>(), [](const SimpleMover* mover) {
      // Only those with a way count, as the ones with a target stand still once they have arrived.
      return mover->way && mover->object->GetBelow<engine::Animator>()->GetBool("move");
    });
  };
  // Makes sure that there are walkers at all, or the zero after 20 s would mean nothing.
  EXPECT_GT(walking(), 0);
  game.client.Run(20);
  EXPECT_EQ(walking(), 0);
  game.client.Of<engine::Input>().Press(engine::Key::A);
  game.client.Run(0.1);
  EXPECT_GT(walking(), 0);
}

TEST_F(Movers, NeedAFigure) {
  // It has to exist before the mover is made, so that it is there when the error is reported.
  engine::ExpectedError error("has no figures");
  client.Make(R"({"SimpleMover": {}})");
  client.Run(0.1);
}

}  // namespace
}  // namespace Morvik
