/*
 * Measures the game's navigation service against direct calls of the engine's path search, both
 * over the same pairs of points.
 */
#include <random>
#include <vector>

#include "Compare.h"
#include "engine/navigation/Navigation.h"
#include "engine/physics/BoxCollider.h"
#include "engine/scene/Client.h"
#include "units/bots/AI.h"
#include "units/navigation/NavigationSystemUNavMesh.h"

namespace Morvik {

namespace {

using engine::Vector3;

// 200 bots ask for a path each, across 40 by 40 metres with two walls.
void PathsOfBots(benchmark::State& state) {
  constexpr size_t count = 200;
  engine::Client client;
  // Centres and sizes. The floor is 1 high around y = -0.5, so its top lies at 0, and it reaches
  // from -20 to 20 in x and z.
  const std::pair<Vector3, Vector3> boxes[] = {
      {{0, -0.5f, 0}, {40, 1, 40}}, {{-8, 1, -2}, {1, 2, 9}}, {{8, 1, 6}, {9, 2, 1}}};
  for (const auto& [center, size] : boxes) {
    auto* box = engine::SceneObject::Create("box")->Add<engine::BoxCollider>();
    box->transform->SetPosition(center);
    box->SetSize(size);
  }
  INavigation* service = engine::SceneObject::Create("navigation")->Add<NavigationSystemUNavMesh>();

  // The fixed seed gives the same points in each run.
  std::mt19937 random(1);
  std::uniform_real_distribution<float> along(-19, 19);
  // Bot i goes from point i to point i + 1, so 200 bots need 201 points.
  std::vector<Vector3> points(count + 1);
  // Each is moved onto the walkable ground; value() throws if there is none in reach.
  for (Vector3& point : points)
    point = engine::Navigation::NearestPoint({along(random), 0, along(random)}, 2).value();
  std::vector<Ref<AI>> brains(count);
  for (Ref<AI>& brain : brains) brain = AI::Create(engine::SceneObject::Create("bot"));

  Vector3 way[3];
  engine::NavigationPath path;
  const auto ours = [&] {
    for (size_t i = 0; i < count; i++) service->GetWayNonAlloc(points[i], points[i + 1], brains[i], way);
  };
  Compare(state, count, ours, [&] {
    for (size_t i = 0; i < count; i++) engine::Navigation::FindPath(points[i], points[i + 1], path);
  });
}
COMPARISON(PathsOfBots);

}  // namespace

}  // namespace Morvik
