#pragma once

#include <recastnavigation/DetourNavMesh.h>

#include <cstddef>
#include <functional>
#include <map>
#include <queue>
#include <span>
#include <utility>
#include <vector>

#include "engine/navigation/Hurdle.h"

namespace engine::detail {

// Searches a navigation mesh for the way past hurdles that takes the least effort. Detour knows no hurdles,
// and reaches each polygon only once, though a door may stand in the middle of one.
class LeastEffort {
 public:
  struct Spot {
    dtPolyRef polygon;
    Vector3 point;
  };

  LeastEffort(const dtNavMesh& mesh, std::span<const Hurdle> hurdles) : mesh_(mesh), hurdles_(hurdles) {}

  // The polygons on the way; none if there is no way.
  std::vector<dtPolyRef> Find(const Spot& from, const Spot& to);

 private:
  // To the border of a polygon, or in the last one to the end.
  struct Step {
    Spot to;
    float effort;   // since the start
    size_t before;  // the number of the step before it
    bool isLast;
  };
  using Entry = std::pair<float, size_t>;  // the least effort for a whole way, and its last known step

  void Add(const Spot& to, size_t before, bool isLast);
  std::vector<dtPolyRef> WayTo(size_t step) const;

  const dtNavMesh& mesh_;
  std::span<const Hurdle> hurdles_;
  Vector3 end_;
  std::vector<Step> steps_;
  std::priority_queue<Entry, std::vector<Entry>, std::greater<>> open_;
  std::map<std::pair<dtPolyRef, dtPolyRef>, float> least_;  // effort, by the border between two polygons
};

}  // namespace engine::detail
