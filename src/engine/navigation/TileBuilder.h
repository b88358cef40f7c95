#pragma once

#include <recastnavigation/Recast.h>

#include <cstdint>
#include <memory>
#include <span>
#include <vector>

#include "engine/navigation/Solid.h"

namespace engine {
class NavigationSettings;
}

namespace engine::detail {

// Makes the squares of which the navigation mesh consists, with Recast.
class TileBuilder {
 public:
  static constexpr int32_t areaCount = 16;  // each has a bit in the flags of a polygon

  explicit TileBuilder(const NavigationSettings& settings);

  float TileSize() const { return static_cast<float>(cells) * cell_; }
  // How far outside of a tile things have a say in it.
  float Margin() const { return static_cast<float>(border_ + 1) * cell_; }
  // The tile that begins at x and z times the size, as Detour takes it. Empty if one can't walk there.
  //
  // Tiles are remembered: doors open and shut all the time, and all clients of a process often play on the
  // same map.
  std::vector<unsigned char> Build(int32_t x, int32_t z, std::span<const Solid* const> solids,
                                   std::span<const Shape> holes);

 private:
  using Tile = std::vector<unsigned char>;

  // What one could walk on if nothing were cut out.
  struct Ground {
    std::unique_ptr<rcCompactHeightfield, void (*)(rcCompactHeightfield*)> field = {nullptr, nullptr};
    std::vector<unsigned char> areas = {};  // none: nothing; cutting writes over those in the field
  };

  // What a solid fills of one cell.
  struct Column {
    int cell;
    unsigned short bottom, top;
    unsigned char area;
  };

  static constexpr int cells = 64;  // along a tile
  static constexpr float cellHeight = 0.05f;

  Ground MakeGround(int32_t x, int32_t z, std::span<const Solid* const> solids);
  Tile Make(int32_t x, int32_t z, const Ground& made, std::span<const Shape> holes);
  bool Prepare(rcHeightfield& field, const Bounds& box);
  void Fill(rcHeightfield& field, std::span<const Solid* const> solids, const Bounds& box);
  void AddBlock(std::vector<Column>& columns, const Solid& solid, const Bounds& box);
  void AddColumns(std::vector<Column>& columns, const Solid& solid, const Bounds& box);
  void Carve(rcCompactHeightfield& ground, const Shape& hole);
  Tile Pack(int32_t x, int32_t z, rcPolyMesh& polygons, rcPolyMeshDetail& heights) const;

  rcContext context_{false};
  float cell_;                   // metres
  int radius_, height_, climb_;  // of who walks, in cells
  int border_;                   // cells round a tile
  float leastUp_;                // of the normal of ground
};

}  // namespace engine::detail
