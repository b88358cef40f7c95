/*
 * Checks path finding over ground that is made of colliders, and agents that walk such paths. The
 * fixture builds a yard, most tests put walls, obstacles or areas into it, and Cross then searches
 * from south to north and reports the status. Changes to colliders show in the next search at
 * once, while moved obstacles are given frames to take effect. Positions have tolerances, as the
 * mesh keeps some distance from walls and edges.
 */
#include "engine/navigation/Navigation.h"

#include "engine/graphics/Mesh.h"
#include "engine/navigation/NavigationAgent.h"
#include "engine/navigation/NavigationArea.h"
#include "engine/navigation/NavigationObstacle.h"
#include "engine/physics/Body.h"
#include "engine/physics/BoxCollider.h"
#include "engine/physics/CapsuleCollider.h"
#include "engine/physics/MeshCollider.h"
#include "engine/physics/Physics.h"
#include "tests/support/ContentFolder.h"
#include "tests/support/Probe.h"

namespace engine {
namespace {

// A yard of 20 by 20 metres, to be crossed from south to north.
class NavigationTest : public testing::Test {
 protected:
  // The object is put in its place before the component is added, so the component never exists
  // anywhere else.
  template <class T>
  static T* Make(const Vector3& position) {
    SceneObject* object = SceneObject::Create("Thing");
    object->transform->SetPosition(position);
    return object->Add<T>();
  }
  static BoxCollider* Box(const Vector3& position, const Vector3& size) {
    auto* box = Make<BoxCollider>(position);
    box->SetSize(size);
    return box;
  }
  // The ground is 1 thick and centred at -0.5, so its surface lies at height 0.
  static BoxCollider* Yard() { return Box({0, -0.5f, 0}, {20, 1, 20}); }
  // Leaves the corners in path for the test to look at. A partial path counts as found and has
  // corners too; only None has none.
  PathStatus Cross(int32_t areas = Navigation::allAreas) {
    const bool isFound = Navigation::FindPath(south, north, path, areas);
    EXPECT_EQ(isFound, !path.corners.empty());
    return path.status;
  }
  // A wall across the yard, and a leaf that closes its gap of two metres.
  NavigationObstacle* Door() {
    // Centred at 5.5 and 9 wide, each half reaches from 1 to 10 metres off the middle, which
    // leaves the gap from -1 to 1.
    Box({-5.5f, 1.5f, 0}, {9, 3, 0.3f});
    Box({5.5f, 1.5f, 0}, {9, 3, 0.3f});
    // The leaf has a collider as well, but the obstacle on its object decides whether it blocks:
    // without carving, paths lead through.
    auto* leaf = Box({0, 1, 0}, {2, 2, 0.05f})->object->Add<NavigationObstacle>();
    leaf->size = {2, 2, 0.05f};
    return leaf;
  }

  Client client;
  NavigationPath path;
  const Vector3 south{0, 0, -8}, north{0, 0, 8};
};

TEST_F(NavigationTest, APathLeadsRoundTwoWalls) {
  Yard();
  // The first wall leaves a way only in the east, beyond x = 4, and the second only in the west,
  // beyond x = -4, so the path has to wind.
  Box({-3, 1.5f, -3}, {14, 3, 0.2f});
  Box({3, 1.5f, 3}, {14, 3, 0.2f});
  ASSERT_EQ(Cross(), PathStatus::Complete);
  EXPECT_LT(path.corners.front().DistanceTo(south), 0.03f);
  EXPECT_LT(path.corners.back().DistanceTo(north), 0.03f);
  float length = 0;
  for (size_t i = 1; i < path.corners.size(); i++) {
    const Vector3 way = path.corners[i] - path.corners[i - 1];
    length += way.Length();
    // A sphere sent along each leg at a height of 1 metre shows that the path keeps at least 0.3
    // metres away from the walls.
    EXPECT_TRUE(Physics::CastSphere({path.corners[i - 1] + Vector3::Up(), way}, 0.3f, way.Length()).empty())
        << i;
  }
  // By the bare wall ends, (4, -3) and (-4, 3), the way is 6.4 + 10 + 6.4 = 22.8 metres. The limit
  // allows for distance from the walls, but not for a detour.
  EXPECT_LT(length, 26.5f);

  Vector3 buffer[3];
  // The path has more corners than the buffer holds, so only the first three are copied.
  ASSERT_EQ(path.CopyCorners(buffer), 3);
  EXPECT_EQ(buffer[2], path.corners[2]);
}

TEST_F(NavigationTest, ACarvingDoorCutsThePath) {
  Yard();
  NavigationObstacle* leaf = Door();
  // Otherwise each move would stop the carving until the leaf had rested for a while.
  leaf->carveOnlyStationary = false;
  // The cases build on each other, as the moves add up. Lifted by 2.4, the leaf's lower edge is at
  // 2.4 and one can walk beneath; lowered by 1.2 again, it is at 1.2, which is too low.
  const std::tuple<const char*, std::function<void()>, PathStatus> cases[] = {
      {"it doesn't carve", [] {}, PathStatus::Complete},
      {"it carves", [&] { leaf->carving = true; }, PathStatus::Partial},
      {"it opens",
       [&] {
         leaf->transform->Move({2, 0, 0});
       },
       PathStatus::Complete},
      {"it closes",
       [&] {
         leaf->transform->Move({-2, 0, 0});
       },
       PathStatus::Partial},
      {"it is lifted",
       [&] {
         leaf->transform->Move({0, 2.4f, 0});
       },
       PathStatus::Complete},
      {"too low",
       [&] {
         leaf->transform->Move({0, -1.2f, 0});
       },
       PathStatus::Partial},
      {"it is broken", [&] { Scenes::Destroy(leaf->object); }, PathStatus::Complete},
  };
  for (const auto& [name, act, status] : cases) {
    act();
    // The moved or destroyed leaf takes effect with the frame, so the search comes after it.
    client.Frame(0.02);
    ASSERT_EQ(Cross(), status) << name;
    // A partial path ends just south of the door, a complete one at the goal.
    EXPECT_NEAR(path.corners.back().z, status == PathStatus::Partial ? -0.65f : 8, 0.25f) << name;
  }
}

TEST_F(NavigationTest, AnObstacleMayCarveOnlyAtRest) {
  Yard();
  NavigationObstacle* leaf = Door();
  leaf->carving = true;
  EXPECT_EQ(Cross(), PathStatus::Partial);
  // A small move is enough to stop the carving. After 0.4 seconds the leaf still counts as moving,
  // after 0.6 it is at rest and carves again.
  leaf->transform->Move({0.1f, 0, 0});
  client.Run(0.4);
  EXPECT_EQ(Cross(), PathStatus::Complete);
  client.Run(0.2);
  EXPECT_EQ(Cross(), PathStatus::Partial);
}

TEST_F(NavigationTest, OffTheMeshThereIsNoPath) {
  EXPECT_EQ(Cross(), PathStatus::None);
  // With no mesh below its start, a ray stops where it begins.
  EXPECT_EQ(Navigation::CastRay(south, north), south);
  EXPECT_FALSE(Navigation::NearestPoint(south, Physics::endless));

  BoxCollider* yard = Yard();
  Box({0, 3, 0}, {6, 6, 6});
  // Beyond the edge, in the air, under the block, and numbers that are no usable place.
  for (const Vector3& off : {Vector3{12, 0, 0}, {8, 5, 0}, {0, 0, 0}, {NAN, 0, 0}, {1e30f, 0, 0}}) {
    // Fills the path anew each time, so that its empty corners afterwards show that the failed
    // searches cleared it.
    ASSERT_EQ(Cross(), PathStatus::Complete);
    EXPECT_FALSE(Navigation::FindPath(south, off, path)) << off.x;
    EXPECT_FALSE(Navigation::FindPath(off, south, path)) << off.x;
    EXPECT_TRUE(path.corners.empty());
  }
  Scenes::Destroy(yard->object);
  client.Frame(0.02);
  EXPECT_EQ(Cross(), PathStatus::None);
}

TEST_F(NavigationTest, OnlySolidSceneryIsInTheWay) {
  Yard();
  // Wider than the yard, so there is no way round it.
  BoxCollider* wall = Box({0, 1, 0}, {30, 2, 1});
  EXPECT_EQ(Cross(), PathStatus::Partial);
  wall->SetTrigger(true);
  EXPECT_EQ(Cross(), PathStatus::Complete);
  wall->SetTrigger(false);
  // Its top is now at 0.3, low enough to step over. The next move raises it to 0.7, which is too
  // high.
  wall->transform->Move({0, -1.7f, 0});  // a step
  EXPECT_EQ(Cross(), PathStatus::Complete);
  wall->transform->Move({0, 0.4f, 0});
  EXPECT_EQ(Cross(), PathStatus::Partial);
  // What walks or moves by itself is no scenery: an enabled agent or a body, even a kinematic one,
  // takes its collider out of the mesh.
  auto* agent = wall->object->Add<NavigationAgent>();
  EXPECT_EQ(Cross(), PathStatus::Complete);
  agent->SetEnabled(false);
  EXPECT_EQ(Cross(), PathStatus::Partial);
  wall->object->Add<Body>()->SetKinematic(true);
  EXPECT_EQ(Cross(), PathStatus::Complete);
}

TEST_F(NavigationTest, OddShapesDoNoHarm) {
  Box({0, 0, 0}, {20, 0, 20});  // ground without thickness
  // The shapes stand at x = 6 and x = -6, away from the straight way along x = 0, so a path must
  // still be found whatever their sizes do.
  for (const Vector3& size : {Vector3{}, {0, 3, 0}, {-1, -1, -1}, {1, 5000, 1}, {NAN, 1, 1}, {1e30f, 1, 1}}) {
    Box({6, 0, 0}, size);
    auto* obstacle = Make<NavigationObstacle>({-6, 0, 0});
    obstacle->size = size;
    obstacle->carving = true;
  }
  EXPECT_EQ(Cross(), PathStatus::Complete);
  // Even a wall without thickness blocks the way.
  Box({0, 1, 4}, {20, 2, 0});
  EXPECT_EQ(Cross(), PathStatus::Partial);
}

TEST_F(NavigationTest, ARampLeadsUpToATerrace) {
  Yard();
  Box({0, 1.5f, 7}, {20, 3, 6});
  const Vector3 terrace{5, 3, 8};
  Navigation::FindPath(south, terrace, path);
  EXPECT_EQ(path.status, PathStatus::Partial);
  auto* wedge = New<Mesh>();
  // The wedge rises 3 metres over 6. Placed at z = 4, it reaches from -2 to 4, where its upper
  // edge meets the front of the terrace.
  wedge->vertices = {{-2, 0, -6}, {2, 0, -6}, {-2, 0, 0}, {2, 0, 0}, {-2, 3, 0}, {2, 3, 0}};
  Make<MeshCollider>({-6, 0, 4})->SetMesh(wedge);
  Navigation::FindPath(south, terrace, path);
  EXPECT_EQ(path.status, PathStatus::Complete);
}

TEST_F(NavigationTest, RaysAndPointsKeepToTheMesh) {
  Yard();
  Make<CapsuleCollider>({0, 1, 0})->SetRadius(1);
  // The ray stops about half a metre before the capsule's surface at z = -1, as the mesh keeps its
  // distance. A ray that gets through gives no point.
  EXPECT_LT(Navigation::CastRay(south, north).value().DistanceTo({0, 0, -1.5f}), 0.3f);
  EXPECT_FALSE(Navigation::CastRay(south, {8, 0, 8}));
  // The mesh ends about 0.6 metres inside the yard's edge, so this point is 3.6 away and within
  // reach. From (14, 0, 14) the nearest corner is some 6.5 away, beyond the limit of 5.
  EXPECT_LT(Navigation::NearestPoint({13, 0, 2}, 5).value().DistanceTo({9.4f, 0, 2}), 0.2f);
  EXPECT_FALSE(Navigation::NearestPoint({14, 0, 14}, 5));
}

TEST_F(NavigationTest, AreasComeWithTheProject) {
  ContentFolder content;
  content.Write("farm/navigation.json", R"({"class": "NavigationSettings", "areas": ["Mud", "Water"]})");
  // Hides the fixture's client, so that this project's areas are the ones in use.
  Client client(content.Settings("farm"));
  // Second in the project's list but number 3, as the project's areas come after the engine's own.
  EXPECT_EQ(Navigation::FindArea("Water"), 3);
  EXPECT_EQ(Navigation::FindArea("Lava"), -1);
  Yard();
  BoxCollider* bridge = Box({50, 0, 0}, {3, 0.4f, 4});
  // Level with the yard, so it changes nothing but the area of the strip from z = -1 to 1.
  auto* river = Box({0, -0.5f, 0}, {20, 1, 2})->object->Add<NavigationArea>();
  river->SetArea("Water");
  // Areas are chosen by a mask with one bit for each number.
  const int32_t dry = 1 << Navigation::FindArea("Walkable");
  EXPECT_EQ(Cross(), PathStatus::Complete);
  EXPECT_EQ(Cross(dry), PathStatus::Partial);
  EXPECT_NEAR(Navigation::CastRay(south, north, dry).value().z, -1, 0.2f);
  // This area stays closed even when the mask allows all areas.
  river->SetArea("Not Walkable");
  EXPECT_EQ(Cross(), PathStatus::Partial);
  // The bridge waited far outside the yard. It now spans z = -2 to 2 and is 0.2 high, which is low
  // enough to step onto from either bank.
  bridge->transform->SetPosition({5, 0, 0});
  EXPECT_EQ(Cross(dry), PathStatus::Complete);
}

TEST_F(NavigationTest, AnAgentWalksRoundWhatComesIntoItsWay) {
  Yard();
  auto* agent = Make<NavigationAgent>(south);
  auto* other = Make<NavigationAgent>({0, 0, -4});
  ASSERT_TRUE(agent->SetDestination(north));
  client.Run(0.2);
  // The agent is still speeding up: at 1.6 metres a second the 16 metres would take 10 seconds,
  // but the loop below allows only 400 * 0.02 = 8.
  EXPECT_NEAR(agent->Velocity().Length(), 1.6f, 0.01f);
  // Put across the straight way once the agent is walking, so it has to find a new path on the
  // move.
  Box({0, 1, 3}, {6, 2, 1});
  // The limit makes an agent that is stuck fail the check below instead of running on for ever.
  for (int frame = 0; frame < 400 && agent->IsWalking(); frame++) {
    client.Frame(0.02);
    const Vector3 place = agent->transform->Position();
    // Checked after each frame, so cutting a corner for a moment fails as well, as does coming too
    // close to the standing agent.
    ASSERT_FALSE(Physics::CheckSphere(place + Vector3::Up(), 0.25f)) << frame;
    ASSERT_GT(place.DistanceTo(other->transform->Position()), 0.8f) << frame;
  }
  EXPECT_FALSE(agent->IsWalking());
  EXPECT_LT(agent->transform->Position().DistanceTo(north), 0.05f);
  EXPECT_GT(agent->transform->Forward().z, 0.5f);
}

TEST_F(NavigationTest, OddSizesAndPlacesLeaveThePathsAlone) {
  Yard();
  for (const Vector3& size : {Vector3{0, 0, 0}, {1, 0, 0}, {1, 0, 1}, {NAN, 1, 1}, {1, 1e9f, 1}}) {
    Box({6, 1, 0}, size);
    auto* obstacle = Make<NavigationObstacle>({-6, 1, 0});
    obstacle->size = size;
    obstacle->carving = true;
    EXPECT_EQ(Cross(), PathStatus::Complete);
  }
  const Vector3 nowhere = {NAN, NAN, NAN};
  EXPECT_FALSE(Navigation::FindPath(south, nowhere, path));
  EXPECT_FALSE(Navigation::NearestPoint(south, NAN));
  // An empty answer would count as arrival, so it is replaced by north, 16 metres away, which
  // fails the check.
  EXPECT_LT(Navigation::CastRay(south, nowhere).value_or(north).DistanceTo(south), 0.1f);
}

}  // namespace
}  // namespace engine
