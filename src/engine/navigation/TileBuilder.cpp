/*
 * Turns solids and holes into the finished bytes of one square tile. Build answers from memory if
 * it has met the same input. Otherwise MakeGround draws the solids into a height field and reduces
 * it to the surfaces one can stand on; Make cuts the holes into those, shrinks what is left by the
 * walker's radius and traces it into polygons, which Pack hands to Detour. Ground and holes are
 * kept apart so that a hole that moves doesn't cost drawing the solids again. What can't be made
 * comes out as an empty tile.
 */
#include "engine/navigation/TileBuilder.h"

#include <recastnavigation/DetourAlloc.h>
#include <recastnavigation/DetourNavMesh.h>
#include <recastnavigation/DetourNavMeshBuilder.h>

#include <algorithm>
#include <array>
#include <cmath>
#include <limits>
#include <memory>
#include <unordered_map>

#include "engine/maths/Maths.h"
#include "engine/navigation/Navigation.h"
#include "engine/navigation/NavigationSettings.h"

namespace engine::detail {

namespace {

// Ties what Recast allocates to the function that frees it, so that early returns release it too.
template <class T>
std::unique_ptr<T, void (*)(T*)> Own(T* made, void (*free)(T*)) {
  return {made, free};
}

// Recast's 0 is what can't be walked on; where two surfaces are level, its higher number wins.
unsigned char ToRecast(int32_t area) {
  // Area 0 becomes 1 and area 2 becomes 3. What isn't walkable gets Recast's highest number for
  // now, so that it wins over level ground; MakeGround turns it into 0 afterwards.
  return static_cast<unsigned char>(area == Navigation::notWalkable ? RC_WALKABLE_AREA : area + 1);
}

// The outline of points as seen from above.
std::vector<Vector3> OutlineOf(std::vector<Vector3> points) {
  // Sorted by x and then z, the points are walked once forwards and once backwards, and each walk
  // yields one side of the convex outline.
  std::ranges::sort(points, {}, [](const Vector3& point) { return std::pair(point.x, point.z); });
  std::vector<Vector3> outline;
  for (int side = 0; side < 2; side++) {
    const size_t first = outline.size();
    for (const Vector3& point : points) {
      // Only the y of the product counts, so height plays no part. Zero drops points on a straight
      // line and those right above one another.
      while (outline.size() >= first + 2 &&
             (outline.back() - outline.end()[-2]).Cross(point - outline.back()).y <= 0) {
        outline.pop_back();
      }
      outline.push_back(point);
    }
    // The last point of one side is the first of the other.
    outline.pop_back();
    std::ranges::reverse(points);
  }
  return outline;
}

// Any of the three axes may be the vertical one, pointing up or down, so a box tipped onto its
// side by 90 degrees counts as well.
bool IsUpright(const Shape& shape) {
  return shape.kind == Shape::Box &&
         std::ranges::any_of(
             std::array{Vector3::Right(), Vector3::Up(), Vector3::Forward()},
             [&](const Vector3& axis) { return std::abs((shape.rotation * axis).y) > 1 - 5e-7f; });
}

}  // namespace

TileBuilder::TileBuilder(const NavigationSettings& settings)
    : cell_(Maths::Clamp(settings.radius / 3, 0.1f, 2.0f)),
      radius_(static_cast<int>(std::ceil(Maths::Clamp(settings.radius / cell_, 0.0f, 20.0f) - 0.01f))),
      height_(static_cast<int>(Maths::Clamp(settings.height / cellHeight, 3.0f, 250.0f))),
      climb_(static_cast<int>(Maths::Clamp(settings.stepHeight / cellHeight + 0.01f, 1.0f, 100.0f))),
      border_(radius_ + 3),
      leastUp_(std::cos(Maths::Clamp(settings.slopeLimit, 0.0f, 89.0f) * Maths::degreesToRadians) - 1e-3f) {}

std::vector<unsigned char> TileBuilder::Build(int32_t x, int32_t z, std::span<const Solid* const> solids,
                                              std::span<const Shape> holes) {
  if (solids.empty()) return {};
  // All that has a say in it
  std::string key;
  const auto add = [&](const auto&... numbers) {
    (key.append(reinterpret_cast<const char*>(&numbers), sizeof numbers), ...);
  };
  // The settings belong to the key because builders with other settings use the same memory.
  add(cell_, radius_, height_, climb_, leastUp_, x, z);
  for (const Solid* solid : solids) add(solid->hash, solid->area);
  const std::string groundKey = key;
  for (const Shape& hole : holes) add(hole.kind, hole.center, hole.size, hole.rotation);

  // The only state that clients share. It can't be told from making each tile anew.
  constexpr size_t most = 4096;  // a few kilobytes each
  static std::unordered_map<std::string, Tile> known;
  if (const auto found = known.find(key); found != known.end()) return found->second;
  // Emptying it costs only time, as a tile can be made again from its input.
  if (known.size() >= most) known.clear();
  // Ground without holes isn't kept, since the finished tile is remembered under the same key.
  if (holes.empty()) return known[key] = Make(x, z, MakeGround(x, z, solids), holes);

  // A door that opens cuts its hole into the same ground each time, at slightly other angles.
  constexpr size_t mostGrounds = 64;  // a tenth of a megabyte each
  static std::unordered_map<std::string, Ground> grounds;
  auto ground = grounds.find(groundKey);
  if (ground == grounds.end()) {
    if (grounds.size() >= mostGrounds) grounds.clear();
    // Empty ground is remembered as well, and Make answers it with an empty tile.
    ground = grounds.emplace(groundKey, MakeGround(x, z, solids)).first;
  }
  return known[key] = Make(x, z, ground->second, holes);
}

TileBuilder::Ground TileBuilder::MakeGround(int32_t x, int32_t z, std::span<const Solid* const> solids) {
  // Only the top is gathered here; the sides and the floor are set anew below.
  Bounds box = solids[0]->bounds;
  for (const Solid* solid : solids) box.Include({0, solid->bounds.max.y, 0});
  // Recast counts only so many heights: from the lowest that may be ground, level with those of other tiles.
  float lowest = box.max.y;
  for (const Solid* solid : solids) {
    // Half of Recast's range is about 205 m, so a solid that reaches from -1000 to 0 counts only
    // from about -205 on. That leaves room for higher solids.
    lowest = std::min(
        lowest, std::max(solid->bounds.min.y, solid->bounds.max.y - RC_SPAN_MAX_HEIGHT * cellHeight / 2));
  }
  // The tile is drawn with a border on each side, so that walls just outside of it still push its
  // ground back.
  const float border = static_cast<float>(border_) * cell_;
  // A little off the round numbers, at which most surfaces lie.
  box.min = {static_cast<float>(x) * TileSize() - border, std::floor(lowest) - 1 + cellHeight / 10,
             static_cast<float>(z) * TileSize() - border};
  box.max = {box.min.x + TileSize() + 2 * border, box.max.y + 1, box.min.z + TileSize() + 2 * border};

  const auto field = Own(rcAllocHeightfield(), rcFreeHeightField);
  if (!Prepare(*field, box)) return {};
  Fill(*field, solids, box);
  // This one comes first: it makes low edges walkable that one can step onto, and might give back
  // what the next two take away, namely the brinks of drops and the places without headroom.
  rcFilterLowHangingWalkableObstacles(&context_, climb_, *field);
  rcFilterLedgeSpans(&context_, height_, climb_, *field);
  rcFilterWalkableLowHeightSpans(&context_, height_, *field);

  Ground ground{{rcAllocCompactHeightfield(), rcFreeCompactHeightfield}, {}};
  rcCompactHeightfield& spans = *ground.field;
  if (!rcBuildCompactHeightfield(&context_, height_, climb_, *field, spans) || !spans.spanCount) return {};
  // A copy, from which Make restores the field before each cutting.
  ground.areas.assign(spans.areas, spans.areas + spans.spanCount);
  std::ranges::replace(ground.areas, ToRecast(Navigation::notWalkable), RC_NULL_AREA);
  return ground;
}

TileBuilder::Tile TileBuilder::Make(int32_t x, int32_t z, const Ground& made, std::span<const Shape> holes) {
  if (made.areas.empty()) return {};
  rcCompactHeightfield* const ground = made.field.get();
  // Undoes what an earlier call carved and eroded in this field.
  std::ranges::copy(made.areas, ground->areas);
  // Before the erosion, so that paths keep their distance from holes as they do from walls.
  for (const Shape& hole : holes) Carve(*ground, hole);

  // Lone patches below the first size are dropped, and regions below the second are merged with
  // neighbours where possible.
  constexpr int leastIsland = 16, leastRegion = 400;  // cells
  constexpr float outlineError = 1.1f;                // cells
  const auto outlines = Own(rcAllocContourSet(), rcFreeContourSet);
  const auto polygons = Own(rcAllocPolyMesh(), rcFreePolyMesh);
  const auto heights = Own(rcAllocPolyMeshDetail(), rcFreePolyMeshDetail);
  // Each step reads what the one before has made, and the first that fails ends the chain. Ground
  // without an outline is no tile either.
  const bool isMade =
      rcErodeWalkableArea(&context_, radius_, *ground) && rcBuildDistanceField(&context_, *ground) &&
      rcBuildRegions(&context_, *ground, border_, leastIsland, leastRegion) &&
      rcBuildContours(&context_, *ground, outlineError, 0, *outlines) && outlines->nconts > 0 &&
      rcBuildPolyMesh(&context_, *outlines, DT_VERTS_PER_POLYGON, *polygons) &&
      rcBuildPolyMeshDetail(&context_, *polygons, *ground, 6 * cell_, 2 * cellHeight, *heights);
  return isMade ? Pack(x, z, *polygons, *heights) : Tile();
}

bool TileBuilder::Prepare(rcHeightfield& field, const Bounds& box) {
  // The fields of single solids and of the whole tile share this grid, so a cell's number means
  // the same in each.
  const int width = cells + 2 * border_;
  return rcCreateHeightfield(&context_, field, width, width, &box.min.x, &box.max.x, cell_, cellHeight);
}

void TileBuilder::Fill(rcHeightfield& field, std::span<const Solid* const> solids, const Bounds& box) {
  std::vector<Column> columns;
  for (const Solid* solid : solids)
    IsUpright(solid->shape) ? AddBlock(columns, *solid, box) : AddColumns(columns, *solid, box);
  // From below, or Recast would give the area of what is covered to its cover. What is steep but no higher
  // than a step, like the side of one, counts as the ground on which it stands.
  std::ranges::stable_sort(columns, {}, &Column::top);
  for (const Column& column : columns) {
    // With a climb of 8, a steep column whose top is 5 cells above ground that it overlaps takes
    // over the area of that ground; at 9 it stays a wall.
    rcAddSpan(&context_, field, column.cell % field.width, column.cell / field.width, column.bottom,
              column.top, column.area, column.area == RC_NULL_AREA ? climb_ : 1);
  }
}

// Most solids are boxes with a level top. What they fill is known without drawing each side.
void TileBuilder::AddBlock(std::vector<Column>& columns, const Solid& solid, const Bounds& box) {
  const float height = std::min(solid.bounds.max.y, box.max.y) - box.min.y;
  const float depth = std::max(solid.bounds.min.y - box.min.y, 0.0f);
  // Nothing of it reaches into the field from below.
  if (!(height >= depth)) return;
  const auto bottom = static_cast<unsigned short>(depth / cellHeight);
  // Rounded outwards and at least one cell thick: from 1.02 to 1.98 m above the floor of the field
  // it fills 20 to 40.
  const auto top = static_cast<unsigned short>(std::max<float>(std::ceil(height / cellHeight), bottom + 1));

  std::vector<Vector3> outline = OutlineOf(solid.shape.Points());
  // From here on places count in cells, so that cell 5 goes from 5 to 6.
  for (Vector3& corner : outline) corner = (corner - box.min) / cell_;
  const int width = cells + 2 * border_;
  const auto cellAt = [&](float place) { return Maths::ToInt32(std::floor(place)); };
  const auto [front, back] = std::ranges::minmax(outline, {}, &Vector3::z);
  // Goes through the rows that the outline crosses and looks for its leftmost and rightmost place
  // within each.
  for (int z = std::max(cellAt(front.z), 0); z <= std::min(cellAt(back.z), width - 1); z++) {
    const auto row = static_cast<float>(z);
    float left = std::numeric_limits<float>::max(), right = -left;
    for (size_t i = 0; i < outline.size(); i++) {
      const Vector3 &from = outline[i], &to = outline[(i + 1) % outline.size()];
      if (std::max(from.z, to.z) < row || std::min(from.z, to.z) > row + 1) continue;
      for (const Vector3& end : {from, to}) {
        // Cuts the edge to the row: one from x 0, z 0 to x 4, z 8 has its ends at x 1 and 1.5 in
        // row 2. An end inside the row keeps its own x, which also spares edges along x a division
        // by zero.
        const float inRow = Maths::Clamp(end.z, row, row + 1);
        const float x =
            inRow == end.z ? end.x : from.x + (to.x - from.x) * (inRow - from.z) / (to.z - from.z);
        left = std::min(left, x);
        right = std::max(right, x);
      }
    }
    // What it merely touches is a wall, and no ground.
    constexpr float touch = 1e-3f;
    const bool isTouched = std::min(back.z, row + 1) - std::max(front.z, row) < touch;
    for (int x = std::max(cellAt(left), 0); x <= std::min(cellAt(right), width - 1); x++) {
      const auto column = static_cast<float>(x);
      // A block that ends right at 5 still reaches cell 5 by rounding down, but covers nothing of
      // it.
      const bool isGround = !isTouched && std::min(right, column + 1) - std::max(left, column) >= touch;
      columns.push_back({z * width + x, bottom, top, isGround ? ToRecast(solid.area) : RC_NULL_AREA});
    }
  }
}

// Recast knows only surfaces, and would find room inside a large block. So each solid is drawn alone first,
// and all between its lowest and its highest surface is filled.
void TileBuilder::AddColumns(std::vector<Column>& columns, const Solid& solid, const Bounds& box) {
  const auto skin = Own(rcAllocHeightfield(), rcFreeHeightField);
  if (!Prepare(*skin, box)) return;
  for (size_t i = 0; i < solid.triangles.size(); i += 3) {
    const Vector3 &a = solid.triangles[i], &b = solid.triangles[i + 1], &c = solid.triangles[i + 2];
    const Vector3 normal = (b - a).Cross(c - a);
    // Comparing with the length saves normalising, and a triangle without a surface comes out as
    // not walkable.
    const unsigned char area = normal.y > leastUp_ * normal.Length() ? ToRecast(solid.area) : RC_NULL_AREA;
    rcRasterizeTriangle(&context_, &a.x, &b.x, &c.x, area, *skin, climb_);
  }
  for (int i = 0; i < skin->width * skin->height; i++) {
    const rcSpan* top = skin->spans[i];
    if (!top) continue;
    // The spans of a cell are linked from the lowest to the highest: 10 to 11 and 50 to 51 become
    // one column from 10 to 51, with the area of the upper one.
    const auto bottom = static_cast<unsigned short>(top->smin);
    while (top->next) top = top->next;
    columns.push_back(
        {i, bottom, static_cast<unsigned short>(top->smax), static_cast<unsigned char>(top->area)});
  }
}

void TileBuilder::Carve(rcCompactHeightfield& ground, const Shape& hole) {
  Shape wide = hole;  // or it might slip between two rows of cells
  // Recast marks a cell only if its middle lies within the outline. With cells of a sixth of a
  // metre, a door 0.1 m thick is widened to 0.25 m.
  const float least = 1.5f * cell_;
  wide.size = {std::max(hole.size.x, least), std::max(hole.size.y, least), std::max(hole.size.z, least)};
  const Bounds box = wide.Bounds();
  const std::vector<Vector3> outline = OutlineOf(wide.Points());
  // Reaches below the hole by one cell less than the walker's height, since ground with less room
  // than that under the hole can't be used. At 40 cells this is 1.95 m.
  rcMarkConvexPolyArea(&context_, &outline[0].x, static_cast<int>(outline.size()),
                       box.min.y - static_cast<float>(height_ - 1) * cellHeight, box.max.y, RC_NULL_AREA,
                       ground);
}

TileBuilder::Tile TileBuilder::Pack(int32_t x, int32_t z, rcPolyMesh& polygons,
                                    rcPolyMeshDetail& heights) const {
  // Takes back the one that ToRecast added, so area 2 has bit 2. The flags have 16 bits, one for
  // each area.
  for (int i = 0; i < polygons.npolys; i++)
    polygons.flags[i] = static_cast<unsigned short>(1 << (polygons.areas[i] - 1));
  // Recast lifts them by a cell; feet would hover.
  for (int i = 0; i < heights.nverts; i++) heights.verts[3 * i + 1] -= cellHeight;
  // What isn't set below stays zero, such as links off the mesh, of which there are none.
  dtNavMeshCreateParams tile = {};
  tile.verts = polygons.verts;
  tile.vertCount = polygons.nverts;
  tile.polys = polygons.polys;
  tile.polyFlags = polygons.flags;
  tile.polyAreas = polygons.areas;
  tile.polyCount = polygons.npolys;
  tile.nvp = polygons.nvp;
  tile.detailMeshes = heights.meshes;
  tile.detailVerts = heights.verts;
  tile.detailVertsCount = heights.nverts;
  tile.detailTris = heights.tris;
  tile.detailTriCount = heights.ntris;
  tile.tileX = x;
  // Detour calls the second direction on the ground y.
  tile.tileY = z;
  rcVcopy(tile.bmin, polygons.bmin);
  rcVcopy(tile.bmax, polygons.bmax);
  tile.walkableHeight = static_cast<float>(height_) * cellHeight;
  tile.walkableRadius = static_cast<float>(radius_) * cell_;
  tile.walkableClimb = static_cast<float>(climb_) * cellHeight;
  tile.cs = cell_;
  tile.ch = cellHeight;

  unsigned char* data = nullptr;
  int size = 0;
  if (!dtCreateNavMeshData(&tile, &data, &size)) return {};
  std::vector<unsigned char> packed(data, data + size);
  // The bytes came from Detour's allocator and must go back to it; the caller owns the copy.
  dtFree(data);
  return packed;
}

}  // namespace engine::detail
