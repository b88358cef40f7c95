/*
 * Measures finding paths, building the mesh and carving an obstacle into it, all in a town made of
 * box colliders. The paths stand beside direct calls of Detour on a second mesh, built from the
 * same solids and settings, so the difference is what Navigation adds around the search.
 */
#include <random>
#include <vector>

#include "Compare.h"
#include "engine/navigation/Navigation.h"
#include "engine/navigation/NavigationMesh.h"
#include "engine/navigation/NavigationObstacle.h"
#include "engine/navigation/NavigationSettings.h"
#include "engine/physics/BoxCollider.h"
#include "engine/physics/Physics.h"
#include "engine/scene/Client.h"
#include "engine/scene/SceneObject.h"

namespace engine {
namespace {

// 100 by 100 metres with 100 walls.
struct Town {
  // Made before the constructor's body runs, which already creates objects.
  Client client;

  Town() {
    // The ground is 1 thick with its centre at -0.5, so its surface lies at height 0.
    Box({50, -0.5f, 50}, {100, 1, 100});
    for (int i = 0; i < 100; i++) {
      // One wall in the middle of each 10 x 10 field: i = 37 stands at x = 75, z = 35. Every third
      // wall is turned; with a length of 7, gaps of 3 remain between walls in a line.
      const Vector3 place{static_cast<float>(i % 10 * 10 + 5), 1.5f, static_cast<float>(i / 10 * 10 + 5)};
      Box(place, i % 3 ? Vector3{7, 3, 0.4f} : Vector3{0.4f, 3, 7});
    }
  }
  static void Box(const Vector3& position, const Vector3& size) {
    auto* box = SceneObject::Create("box")->Add<BoxCollider>();
    box->transform->SetPosition(position);
    box->SetSize(size);
  }
};

void Paths(benchmark::State& state) {
  Town town;
  std::mt19937 random(1);
  std::uniform_real_distribution<float> along(1, 99);
  // 201 points for 200 paths, each from one point to the next.
  std::vector<Vector3> points(201);
  // A random point may fall into a wall, so it is moved to the nearest one on the mesh; value()
  // insists that there is one.
  for (Vector3& point : points)
    point = Navigation::NearestPoint({along(random), 0, along(random)}, 2).value();

  // The same mesh once more, for Detour alone.
  std::vector<detail::Solid> solids;
  for (const Collider3D* collider : town.client.Of<Physics>().Scenery()) {
    solids.push_back({collider->Number(), collider->WorldShape(), Navigation::walkable});
  }
  detail::NavigationMesh mesh(Navigation::Settings());
  mesh.SetSolids(std::move(solids));
  mesh.Build();
  dtNavMeshQuery query;
  // The query keeps a pointer to the mesh, which must therefore outlive it. 16384 is the most
  // nodes that a search may use.
  query.init(&mesh.Detour(), 16384);
  const dtQueryFilter filter;

  NavigationPath path;
  const auto ours = [&] {
    for (size_t i = 0; i < 200; i++) Navigation::FindPath(points[i], points[i + 1], path);
  };
  Compare(state, 200, ours, [&] {
    for (size_t i = 0; i < 200; i++) {
      // Half the size of the search box: 1 to each side, 2 up and down.
      const float leeway[] = {1, 2, 1};
      // Three floats for each of at most 256 corners.
      float start[3], end[3], corners[3 * 256];
      dtPolyRef first, last, corridor[256];
      int polygons, count;
      query.findNearestPoly(&points[i].x, leeway, &filter, &first, start);
      query.findNearestPoly(&points[i + 1].x, leeway, &filter, &last, end);
      query.findPath(first, last, start, end, &filter, corridor, &polygons, 256);
      query.findStraightPath(start, end, corridor, polygons, corners, nullptr, nullptr, &count, 256);
    }
  });
}
COMPARISON(Paths);

void MakingTheMesh(benchmark::State& state) {
  for (auto _ : state) {
    // Making and destroying the town is inside the loop, so its 101 boxes are timed along with the
    // mesh.
    Town town;
    Navigation::Version();
  }
}
BENCHMARK(MakingTheMesh)->Name("Navigation/Mesh")->Unit(benchmark::kMillisecond);

void Carving(benchmark::State& state) {
  Town town;
  auto* door = SceneObject::Create("door")->Add<NavigationObstacle>();
  door->transform->SetPosition({48, 0.5f, 48});
  // Has the mesh ready before the loop, which leaves its first building out of the time.
  Navigation::Version();
  for (auto _ : state) {
    // Carves in one round and closes the hole in the next, so the result is the mean of both.
    door->carving = !door->carving;
    town.client.Frame(0.02);
    Navigation::Version();
  }
}
BENCHMARK(Carving)->Name("Navigation/Carving")->Unit(benchmark::kMicrosecond);

}  // namespace
}  // namespace engine
