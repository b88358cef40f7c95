/*
 * Checks path finding and the patrol ways of bots. The first part asks the navigation services for
 * ways through a walled yard, watches what they remember about a brain, and lets a bot walk a
 * patrol past real walls. The second part checks how ways are collected, searched by distance,
 * type or index, and generated along an arc. Pages matter to it: the container looks for ways when
 * the battle page is set.
 */
#include "core/services/ExtensionsBase.h"
#include "tests/support/Allocations.h"
#include "tests/units/bots/Brains.h"
#include "ui/pages/Page.h"
#include "units/bots/AISettings.h"
#include "units/controllers/PController.h"
#include "units/navigation/NavigationSystemAStar.h"
#include "units/navigation/NavigationSystemUNavMesh.h"
#include "units/navigation/Way.h"
#include "units/navigation/Waypoint.h"
#include "units/navigation/WaypointType.h"
#include "units/navigation/WaypointsCreator.h"
#include "units/navigation/WaysContainer.h"

namespace Morvik {

namespace {

using engine::Vector3;

// Two walls across the x axis, open at opposite ends.
struct Maze : Yard {
  Maze() {
    // The walls at x = -2 cover z from -41 to 3, and those at x = 2 from -3 to 41. A way along z =
    // 0 is thus blocked twice: it must pass the first wall above 3 and the second below -3.
    Box({-2, 1.5f, -17}, {0.5f, 3, 40});
    Box({2, 1.5f, 17}, {0.5f, 3, 40});
    Box({-2, 1.5f, -38}, {0.5f, 3, 6});
    Box({2, 1.5f, 38}, {0.5f, 3, 6});
  }
  Ref<NavigationSystemUNavMesh> service = scenes.First<NavigationSystemUNavMesh>();
};

TEST(BotNavigation, AnswersWithCorners) {
  Maze maze;
  IAI* brain = NotingBrain::OfNewUnit();
  const Vector3 west = {-6, 0, 0}, east = {6, 0, 0};
  const std::vector<Vector3> corners = maze.service->GetWay(west, east, brain);
  ASSERT_GE(corners.size(), 4u);
  engine::ExpectNear(corners.back(), east, 0.3f);
  // Shorter than the way, to show that the answer is cut: the first three corners are written, and
  // the result is the number written, not the full length.
  std::vector<Vector3> buffer(3);
  EXPECT_EQ(maze.service->GetWayNonAlloc(west, east, brain, buffer), 3);
  EXPECT_EQ(buffer, std::vector(corners.begin(), corners.begin() + 3));
  // A goal far outside the yard gives no corners at all, not a part of the way.
  EXPECT_EQ(maze.service->GetWayNonAlloc(west, {500, 0, 0}, brain, buffer), 0);
  EXPECT_TRUE(maze.service->GetWay(west, {500, 0, 0}, brain).empty());

  Vector3 stop;
  EXPECT_TRUE(maze.service->GetPoint(west, east, stop));
  // The near face of the wall is at -2.25, and the stop lies in front of it.
  EXPECT_NEAR(stop.x, -2.8f, 0.5f);
  // Nothing is in between here, so the answer is false and the earlier stop is overwritten with
  // zero. The point is of use only after true.
  EXPECT_FALSE(maze.service->GetPoint(west, {-9, 0, 3}, stop));
  EXPECT_EQ(stop, Vector3::Zero());

  // Taken after earlier calls with the same brain and buffer, so what is set up on first use does
  // not count.
  const int64_t before = engine::Allocations();
  maze.service->GetWayNonAlloc(east, west, brain, buffer);
  EXPECT_EQ(engine::Allocations(), before);
}

TEST(BotNavigation, TheServiceWithoutPathsKnowsWalkablePlaces) {
  Maze maze;
  auto* service = engine::SceneObject::Create("Plain")->Add<NavigationSystemAStar>();
  // It needs no brain and gives an empty way even between two neighbouring points.
  EXPECT_TRUE(service->GetWay({}, {0, 0, 1}, nullptr).empty());
  // From a height of 4 the point comes down to the ground; from 9 it is returned unchanged.
  engine::ExpectNear(service->GetPoint({0, 4, 0}), {}, 0.3f);
  EXPECT_EQ(service->GetPoint({0, 9, 0}), Vector3(0, 9, 0));  // too far from any
}

TEST(BotNavigation, KeepsNoDeadBrain) {
  Maze maze;
  for (int i = 0; i < 3; i++) {
    const Link<AI> brain = NotingBrain::OfNewUnit();
    maze.service->GetWay({}, {1, 0, 0}, brain);
    maze.service->GetWay({}, {0, 0, 1}, brain);
    // Two questions by one brain share an entry. In the second and third rounds, a count of 1 also
    // shows that the entry of the brain before was dropped.
    EXPECT_EQ(maze.service->Pathes().size(), 1u);
    engine::Scenes::Destroy(brain->GameObject());
    maze.Run(0.06);
    // The link would still hold if the service kept the brain alive.
    EXPECT_FALSE(brain);
  }
}

class Pacer : public PController {
  void EachStep() override { Move(0.02f); }
};

TEST(BotNavigation, APatrolGetsRoundBothWallsOfTheYard) {
  TestClient yard({.project = "skelvane", .content = "skelvane-yard"});
  yard.Run(0.6);
  yard.scenes.Load("yard");
  yard.Run(0.04);
  // Another unit is made the current one, so the bot walks as an ordinary bot and not as the
  // player's.
  engine::SceneObject::Create("Game")->Add<GameManager>()->AssignCurrent(
      Yard::Place<UnitControllerBase>("Onlooker"));
  Way* way = As<IWays>(ExtensionsBase::Instance(StaticType::Ways))->GetRandom();
  engine::SceneObject* bot = yard.Make(R"({"Transform": {"position": [-13, 0.1, -1.5]},
      "CharacterController": {"center": [0, 0.9, 0], "height": 1.8, "radius": 0.3}, "AISettings": {},
      "SettingsContainer": {"settings": {"list": [{"settingName": "Speed", "value": [0, 3, 3]}]}}})");
  Pacer* unit = bot->Add<Pacer>();
  unit->physicsControllerType = PhysicsControllerType::CharacterController;
  Ref<WalkingBrain> brain = AI::Create<WalkingBrain>(bot);
  unit->SetAI(brain);
  bot->Get<AISettings>()->SetWay(way);
  // Fixes the random choices of the patrol, on which the order of the points reached depends.
  yard.random.Script({0, 0, 0, 0});
  // Gives up after 40 s, 80 times 0.5, so a bot that is stuck makes the test fail instead of hang.
  for (int i = 0; i < 80 && brain->reached.size() < 4; i++) yard.Run(0.5);
  // The last half second may bring in more than four points, which are cut off. If there are
  // fewer, zero vectors fill up the list and the comparison fails.
  brain->reached.resize(4);
  EXPECT_EQ(brain->reached, (std::vector<Vector3>{{-12, 0, -1.5f}, {-4, 0, -2}, {7, 0, 2.5f}, {6, 0, 9}}));
}

TEST(Ways, AreFoundByTheirTagAndNumberTheirPoints) {
  Yard yard;
  Ref<WaysContainer> ways = Yard::Place<WaysContainer>("Ways");
  yard.Run(0.02);
  EXPECT_EQ(ways->GetRandom(), nullptr);
  // The lane has the tag but no Way, and B has no Waypoint. The lane gets its Way when the
  // container finds it.
  engine::SceneObject* lane = yard.Make(R"({"tag": "Way", "children": {
      "A": {"Waypoint": {}, "Transform": {"position": [-1, 0, 0]}}, "B": {},
      "C": {"Waypoint": {"index": 7, "type": "Stop"}, "Transform": {"position": [1, 0, 0]}},
      "D": {"Waypoint": {}, "Transform": {"position": [4, 0, 0]}}}})");
  lane->name = "Lane";
  ways->Reaction(Message::SetPage, {Page::Base});
  EXPECT_EQ(ways->GetByIndex(0), nullptr);
  ways->Reaction(Message::SetPage, {Page::Battle});
  Way* way = ways->GetRandom();
  ASSERT_EQ(way, lane->Get<Way>());
  EXPECT_TRUE(!ways->GetByIndex(-1) && !ways->GetByIndex(1));

  // The number is that of the waypoints, so B is left out.
  EXPECT_EQ(way->ToString(), "Lane(3)");
  // A and C are equally far from the origin, and the earlier one wins.
  EXPECT_EQ(way->GetNearIndex({}), 0);  // the first of two
  EXPECT_EQ(way->GetNearIndex({9, 0, 0}), 2);
  EXPECT_EQ(way->GetByType(WaypointType::Stop)->Index(), 7);
  // Removes A, so that C is the nearest. The answer becomes 7, the index C was given, and not its
  // place in the list.
  engine::Scenes::Destroy(way->GetNear({})->object);
  EXPECT_EQ(way->GetNearIndex({}), 7);
}

TEST(Ways, ABendIsLaidOnAnArc) {
  Yard yard;
  Way* way =
      yard.Make(R"({"Transform": {"position": [10, 0, 0]}, "Way": {}, "WaypointsCreator": {}})")->Get<Way>();
  ASSERT_EQ(way->Waypoints().size(), 8u);
  // The eight points run along a quarter circle of radius 3.5 around the way's own position, from
  // its x side to its z side.
  engine::ExpectNear(way->Waypoints().front()->Position(), {13.5f, 0, 0});
  engine::ExpectNear(way->Waypoints().back()->Position(), {10, 0, 3.5f});
  auto* creator = way->object->Get<WaypointsCreator>();
  creator->points = 1;
  creator->startIndex = 4;
  // Replaces the eight points instead of adding to them. A single point, which has no second end
  // to be spread towards, must work too, and its name takes the start index.
  creator->Generate();
  ASSERT_EQ(way->Waypoints().size(), 1u);
  EXPECT_EQ(way->Waypoints()[0]->object->name, "Waypoint (4)");
}

}  // namespace

}  // namespace Morvik
