/*
 * Loads three maps one after another in a single client and gathers spawn points of both teams,
 * the waypoints of one way and the interest points. Each place then has to pass two queries, one
 * for free room and one for a complete path from the origin, with map and position in the trace of
 * a failure.
 */
#include "engine/navigation/Navigation.h"
#include "engine/physics/Physics.h"
#include "tests/units/Yard.h"
#include "units/bots/InterestPointAI.h"
#include "units/bots/ReferenceAIPriority.h"
#include "units/navigation/IWays.h"
#include "units/navigation/Way.h"
#include "units/navigation/Waypoint.h"
#include "units/spawning/IRespawnController.h"

namespace Morvik {

namespace {

TEST(MapsOfTheHunt, AllPlacesAreFreeAndCanBeReached) {
  TestClient client({.project = "skelvane", .content = "skelvane-yard"});
  client.Run(0.6);
  auto* priorities = ExtensionsBase::GetRefs<ReferenceAIPriorities>(ReferenceType::Priorities);
  EXPECT_TRUE(!priorities->GetByTeam(0).empty() && !priorities->GetByTeam(1).empty());

  for (const char* map : {"yard", "farm", "ruins"}) {
    SCOPED_TRACE(map);
    client.scenes.Load(map);
    client.Run(0.04);
    std::vector<engine::Vector3> places;
    for (const auto& [team, count] : {std::pair{0, 6u}, {1, 2u}}) {
      const auto points = BehaviourBase::RespawnController()->GetNear(team, {}, 100, 100).value();
      EXPECT_EQ(points.size(), count);
      for (engine::Transform* point : points) places.push_back(point->Position());
    }
    Way* way = As<IWays>(ExtensionsBase::Instance(StaticType::Ways))->GetRandom();
    for (Waypoint* point : way->Waypoints()) places.push_back(point->Position());
    for (auto* point : client.scenes.All<InterestPointAI>())
      places.push_back(point->TransformInterest()->Position());
    // 6 + 2 spawn points leave 7 for waypoints and interest points. The way is drawn at random, so
    // the sum relies on a map's ways having equally many waypoints.
    ASSERT_EQ(places.size(), 15u);

    engine::NavigationPath path;
    for (const engine::Vector3& place : places) {
      SCOPED_TRACE(Value(place).ToText());
      // Centred one unit up with radius 0.6, the sphere ends 0.4 above the place, so level ground
      // doesn't count as an obstacle.
      EXPECT_FALSE(engine::Physics::CheckSphere(place + engine::Vector3::Up(), 0.6f));
      engine::Navigation::FindPath({}, place, path);
      EXPECT_EQ(path.status, engine::PathStatus::Complete);
    }
  }
}

}  // namespace

}  // namespace Morvik
