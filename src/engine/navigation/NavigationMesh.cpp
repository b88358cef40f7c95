/*
 * Keeps a Detour mesh in square tiles and rebuilds only those that a change touches. SetSolids and
 * SetHoles compare the new contents with the old and mark tiles in outdated_; Build makes these
 * anew and raises the version. Questions see the changes only after Build. Each question begins
 * with Find, which also sets the filter, and they share the filter and the buffers for corridor
 * and corners, so they can't run at the same time.
 */
#include "engine/navigation/NavigationMesh.h"

#include <algorithm>
#include <cmath>

#include "engine/maths/Maths.h"
#include "engine/navigation/NavigationSettings.h"
#include "engine/objects/Log.h"

namespace engine::detail {

namespace {

// Tiles and their polygons share the 22 bits of a reference.
constexpr int mostTiles = 1 << 14;
// 14 bits for tiles and 8 for polygons make the 22, so a tile holds at most 256 polygons; Replace
// refuses more.
constexpr int mostPolygons = 1 << 8;
// 64 tiles to each side of the origin make 128 by 128, which is just mostTiles.
constexpr float mostTileReach = 64;
constexpr int searchedPolygons = 16384;
constexpr int longestPath = 2048;  // polygons, and corners

// A door swings open to a slightly other angle each time. Within less than a cell it counts as the same, so
// that its tiles are known.
Shape Rounded(Shape hole) {
  // Places go to 32nds of a metre: 1.02 becomes 33/32, or 1.03125.
  const auto round = [](float& number, float steps) { number = std::round(number * steps) / steps; };
  for (float* number : {&hole.center.x, &hole.center.y, &hole.center.z}) round(*number, 32);
  for (float* number : {&hole.rotation.x, &hole.rotation.y, &hole.rotation.z, &hole.rotation.w})
    round(*number, 64);
  // Rounding the four parts one by one spoils the unit length that a rotation needs.
  hole.rotation = hole.rotation.Normalized();
  return hole;
}

}  // namespace

// The tile size comes from the builder, so builder_ has to be initialised before tileReach_. The
// two buffers get their full length here, because Detour writes into them and is told longestPath
// as their limit.
NavigationMesh::NavigationMesh(const NavigationSettings& settings)
    : builder_(settings),
      tileReach_(static_cast<int32_t>(
          Maths::Clamp(std::ceil(settings.reach / builder_.TileSize()), 1.0f, mostTileReach))),
      leeway_{std::max(2 * settings.radius, 1.0f), settings.height, std::max(2 * settings.radius, 1.0f)},
      corridor_(longestPath),
      corners_(longestPath) {
  const dtNavMeshParams layout = {
      {0, 0, 0}, builder_.TileSize(), builder_.TileSize(), mostTiles, mostPolygons};
  mesh_.init(&layout);
  query_.init(&mesh_, searchedPolygons);
}

// Keeping up

template <class Function>
void NavigationMesh::ForEachTile(const Bounds& box, Function function) const {
  // Rounds down, also below zero: just left of the origin is tile -1, not 0.
  const auto tileAt = [&](float place) { return Maths::ToInt32(std::floor(place / builder_.TileSize())); };
  // A tile also depends on what lies a little beyond its edge. With tiles of 10 metres and a
  // margin of 1, a box from 9.5 to 12 touches tiles 0 and 1.
  const float margin = builder_.Margin();
  const int32_t lastX = std::min(tileAt(box.max.x + margin), tileReach_ - 1);
  const int32_t lastZ = std::min(tileAt(box.max.z + margin), tileReach_ - 1);
  for (int32_t x = std::max(tileAt(box.min.x - margin), -tileReach_); x <= lastX; x++) {
    for (int32_t z = std::max(tileAt(box.min.z - margin), -tileReach_); z <= lastZ; z++) function(Tile{x, z});
  }
}

void NavigationMesh::Outdate(const Bounds& box) {
  ForEachTile(box, [&](const Tile& tile) { outdated_.insert(tile); });
}

// Both lists must ascend by number, as they are walked side by side. From 3, 5, 7 to 3, 6, 7, the
// solids 3 and 7 are kept, and only the places of 5 and 6 are outdated.
void NavigationMesh::SetSolids(std::vector<Solid> solids) {
  auto old = solids_.begin();
  for (Solid& solid : solids) {
    for (; old != solids_.end() && old->number < solid.number; old++) Outdate(old->bounds);
    if (old != solids_.end() && old->number == solid.number && old->shape == solid.shape &&
        old->area == solid.area) {
      // Keeps the old one with what was measured, which saves doing it again.
      solid = std::move(*old++);
    } else {
      // If it replaces a changed one, old stays where it is; the next round or the loop at the end
      // then outdates the former place too.
      solid.Measure();
      Outdate(solid.bounds);
    }
  }
  for (; old != solids_.end(); old++) Outdate(old->bounds);
  solids_ = std::move(solids);
}

void NavigationMesh::SetHoles(std::vector<Shape> holes) {
  // Such a hole covers no countable tiles, and with a NaN it would never equal itself and seem new
  // each time.
  std::erase_if(holes,
                [](const Shape& hole) { return !std::isfinite(hole.Bounds().Size().LengthSquared()); });
  // Before the comparison, since holes_ is rounded too.
  std::ranges::transform(holes, holes.begin(), Rounded);
  if (holes == holes_) return;
  // Both ways round: tiles under a new hole must be cut, and those under a vanished one filled
  // again. A mere change of order outdates nothing.
  for (const auto& [these, those] : {std::pair(&holes, &holes_), std::pair(&holes_, &holes)}) {
    for (const Shape& hole : *these) {
      if (std::ranges::find(*those, hole) == those->end()) Outdate(hole.Bounds());
    }
  }
  holes_ = std::move(holes);
}

void NavigationMesh::Build() {
  if (outdated_.empty()) return;
  struct Contents {
    std::vector<const Solid*> solids;
    std::vector<Shape> holes;
  };
  // Gathered in one pass over solids and holes, while outdated_ is still filled. The pointers lead
  // into solids_, which stays unchanged until the tiles are built.
  std::map<Tile, Contents> contents;
  for (const Solid& solid : solids_) {
    ForEachTile(solid.bounds, [&](const Tile& tile) {
      if (outdated_.contains(tile)) contents[tile].solids.push_back(&solid);
    });
  }
  for (const Shape& hole : holes_) {
    ForEachTile(hole.Bounds(), [&](const Tile& tile) {
      if (outdated_.contains(tile)) contents[tile].holes.push_back(hole);
    });
  }
  for (const Tile& tile : std::exchange(outdated_, {})) {
    // A tile with nothing left in it gets empty contents here, so its old version is still
    // replaced.
    Replace(tile, builder_.Build(tile.first, tile.second, contents[tile].solids, contents[tile].holes));
  }
  // Once for all tiles together; agents find their paths anew when it differs.
  version_++;
}

void NavigationMesh::Replace(const Tile& tile, std::vector<unsigned char> data) {
  // Detour reads the tile straight from the bytes in tiles_, so it must let go of it before they
  // are erased.
  mesh_.removeTile(mesh_.getTileRefAt(tile.first, tile.second, 0), nullptr, nullptr);
  tiles_.erase(tile);
  if (data.empty()) return;
  if (reinterpret_cast<const dtMeshHeader*>(data.data())->polyCount > mostPolygons) {
    return Log::Error("A part of the ground is too intricate for paths");
  }
  std::vector<unsigned char>& kept = tiles_[tile] = std::move(data);
  // Without the flag that hands over the data, the bytes stay ours, and tiles_ must keep them as
  // long as the tile is in the mesh.
  mesh_.addTile(kept.data(), static_cast<int>(kept.size()), 0, 0, nullptr);
}

// Questions

// Also chooses the areas for what is asked next.
NavigationMesh::Spot NavigationMesh::Find(const Vector3& point, const Vector3& reach, int32_t areas) {
  // Only the lowest 16 bits are used; -1 sets them all and so lets in each area.
  filter_.setIncludeFlags(static_cast<unsigned short>(areas));
  // Detour visits each tile within reach, whether there is one or not.
  const float whole = 2 * static_cast<float>(tileReach_) * builder_.TileSize();
  // Nothing lies further off than the mesh is wide, so a larger reach would only cost time.
  const Vector3 half{std::min(reach.x, whole), std::min(reach.y, whole), std::min(reach.z, whole)};
  Spot spot;
  if (point.Length() < 100 * whole && reach.x >= 0) {
    query_.findNearestPoly(&point.x, &half.x, &filter_, &spot.polygon, &spot.point.x);
  }
  // It looks only at the boxes round the polygons.
  const Vector3 way = spot.point - point;
  // Sideways the reach is a circle, and height is judged by itself. What lies outside becomes an
  // empty spot, whose polygon callers test.
  return std::hypot(way.x, way.z) <= reach.x && std::abs(way.y) <= reach.y ? spot : Spot();
}

void NavigationMesh::FindPath(const Vector3& from, const Vector3& to, int32_t areas, NavigationPath& path) {
  path.status = PathStatus::None;
  path.corners.clear();
  const Spot start = Find(from, leeway_, areas);
  Spot end = Find(to, leeway_, areas);
  if (!start.polygon || !end.polygon) return;

  int polygons = 0, corners = 0;
  query_.findPath(start.polygon, end.polygon, &start.point.x, &end.point.x, &filter_, corridor_.data(),
                  &polygons, longestPath);
  if (polygons == 0) return;
  const dtPolyRef last = corridor_[static_cast<size_t>(polygons - 1)];
  // The corridor ended early, so the path goes to the point of its last polygon that is nearest to
  // the goal.
  if (last != end.polygon) query_.closestPointOnPoly(last, &to.x, &end.point.x, nullptr);
  query_.findStraightPath(&start.point.x, &end.point.x, corridor_.data(), polygons, &corners_[0].x, nullptr,
                          nullptr, &corners, longestPath);
  if (corners == 0) return;
  // Copied, as the next question overwrites the buffer.
  path.corners.assign(corners_.begin(), corners_.begin() + corners);
  path.status = last == end.polygon ? PathStatus::Complete : PathStatus::Partial;
}

std::optional<Vector3> NavigationMesh::CastRay(const Vector3& from, const Vector3& to, int32_t areas) {
  const Spot start = Find(from, leeway_, areas);
  if (!start.polygon) return from;
  float part = 0;
  Vector3 normal;
  int polygons = 0;
  query_.raycast(start.polygon, &start.point.x, &to.x, &filter_, &part, &normal.x, corridor_.data(),
                 &polygons, longestPath);
  // Detour gives the part of the way that is free, and a huge number when nothing stops it. A part
  // of 0.25 on 8 metres means a stop after 2.
  if (part >= 1) return std::nullopt;
  if (polygons == 0) return start.point;
  const Vector3 stop = Maths::Lerp(start.point, to, part);
  Vector3 onGround = stop;
  // The ray ignores height, so the stop is put back on the surface of the last polygon it reached.
  query_.closestPointOnPoly(corridor_[static_cast<size_t>(polygons - 1)], &stop.x, &onGround.x, nullptr);
  return onGround;
}

std::optional<Vector3> NavigationMesh::NearestPoint(const Vector3& point, float radius, int32_t areas) {
  const Spot spot = Find(point, Vector3::One() * radius, areas);
  // Find admits a cylinder, and this narrows it to a ball: with a radius of 1, a point 0.8 aside
  // and 0.8 up passes there, but is 1.13 away.
  if (!spot.polygon || spot.point.DistanceTo(point) > radius) return std::nullopt;
  return spot.point;
}

}  // namespace engine::detail
