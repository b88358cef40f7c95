#pragma once

#include <cstdint>
#include <memory>
#include <optional>
#include <string_view>
#include <vector>

#include "engine/navigation/NavigationPath.h"
#include "engine/objects/Ref.h"
#include "engine/physics/Shape.h"

namespace engine {

class Collider3D;
class NavigationObstacle;
class NavigationSettings;
class Transform;

namespace detail {
class NavigationMesh;
}

// Where one can walk in a client's scene. The mesh is made from the solid colliders that have no body when it
// is first asked for, and follows their changes. Sets of areas are masks with a bit for each number.
class Navigation {
 public:
  Navigation();
  ~Navigation();
  Navigation(const Navigation&) = delete;

  static constexpr int32_t allAreas = -1;
  static constexpr int32_t walkable = 0;     // the number of the area "Walkable"
  static constexpr int32_t notWalkable = 1;  // and of "Not Walkable"

  // -1 when there is no such area.
  static int32_t FindArea(std::string_view name);
  // False, and no corners, if one of the two is off the mesh: over two radii beside it, or a height above or
  // below.
  static bool FindPath(const Vector3& from, const Vector3& to, NavigationPath& path,
                       int32_t areas = allAreas);
  // Where a straight walk is stopped; none if it gets there. Off the mesh it is stopped at its start.
  static std::optional<Vector3> CastRay(const Vector3& from, const Vector3& to, int32_t areas = allAreas);
  static std::optional<Vector3> NearestPoint(const Vector3& point, float radius, int32_t areas = allAreas);

  // Differs after each change of the mesh. Asking for it while a level loads spares the first path the wait.
  static uint32_t Version();
  static const NavigationSettings& Settings();

 private:
  friend class NavigationAgent;
  friend class NavigationArea;
  friend class NavigationObstacle;

  struct Ground {
    const Collider3D* collider;
    const Transform* place;
    uint32_t version;  // of its place
    Shape shape;
  };

  // In a way that the physics doesn't know of.
  void SceneryChanged() { sceneryVersion_.reset(); }
  void Add(NavigationObstacle* obstacle);
  void Remove(NavigationObstacle* obstacle);
  // With all that has changed in the scene.
  static detail::NavigationMesh& CurrentMesh();
  bool HasGroundMoved();
  void TakeScenery();
  void TakeObstacles();

  Ref<NavigationSettings> settings_;
  std::unique_ptr<detail::NavigationMesh> mesh_;
  std::vector<NavigationObstacle*> obstacles_;
  std::vector<Ground> ground_;  // what the mesh was made from
  // When the mesh took them over; none: it has to again.
  std::optional<uint32_t> sceneryVersion_;
  uint32_t sceneryMoves_ = 0;
  std::optional<int64_t> obstaclesFrame_;
};

}  // namespace engine
