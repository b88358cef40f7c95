#pragma once

#include <recastnavigation/DetourNavMesh.h>
#include <recastnavigation/DetourNavMeshQuery.h>

#include <map>
#include <optional>
#include <set>
#include <vector>

#include "engine/navigation/NavigationPath.h"
#include "engine/navigation/TileBuilder.h"

namespace engine::detail {

// Detour's mesh and what it is made of. Only the tiles near a change are made anew.
class NavigationMesh {
 public:
  explicit NavigationMesh(const NavigationSettings& settings);

  void SetSolids(std::vector<Solid> solids);  // by their numbers
  void SetHoles(std::vector<Shape> holes);
  // Catches up with those.
  void Build();
  uint32_t Version() const { return version_; }

  void FindPath(const Vector3& from, const Vector3& to, int32_t areas, NavigationPath& path);
  std::optional<Vector3> CastRay(const Vector3& from, const Vector3& to, int32_t areas);
  std::optional<Vector3> NearestPoint(const Vector3& point, float radius, int32_t areas);

  const dtNavMesh& Detour() const { return mesh_; }

 private:
  using Tile = std::pair<int32_t, int32_t>;  // x, z
  struct Spot {
    dtPolyRef polygon = 0;  // 0: off the mesh
    Vector3 point;
  };

  template <class Function>
  void ForEachTile(const Bounds& box, Function function) const;
  void Outdate(const Bounds& box);
  void Replace(const Tile& tile, std::vector<unsigned char> data);
  Spot Find(const Vector3& point, const Vector3& reach, int32_t areas);

  TileBuilder builder_;
  int32_t tileReach_;  // how many there may be on each side of the origin
  Vector3 leeway_;     // how far from the mesh a path may begin and end
  std::vector<Solid> solids_;
  std::vector<Shape> holes_;
  std::set<Tile> outdated_;
  uint32_t version_ = 0;
  std::map<Tile, std::vector<unsigned char>> tiles_;  // the mesh works in their memory
  dtNavMesh mesh_;
  dtNavMeshQuery query_;
  dtQueryFilter filter_;
  // For one question.
  std::vector<dtPolyRef> corridor_;
  std::vector<Vector3> corners_;
};

}  // namespace engine::detail
