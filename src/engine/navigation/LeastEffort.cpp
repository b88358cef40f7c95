/*
 * An A* search whose nodes are crossings from one polygon into the next, not the polygons
 * themselves, so one can be entered again by another border. Find takes the most promising step
 * from open_, and Add weighs its successors with their hurdles and records them in steps_. WayTo
 * then follows the steps back. Find empties neither open_ nor least_, so each search needs a fresh
 * object.
 */
#include "engine/navigation/LeastEffort.h"

#include <algorithm>

#include "engine/maths/Maths.h"

namespace engine::detail {

namespace {

// Where somebody crosses the border of a polygon on his way. Two polygons may share only a part of an edge.
Vector3 Crossing(const dtLink& border, const dtMeshTile& tile, const dtPoly& polygon, const Vector3& here,
                 const Vector3& end) {
  constexpr unsigned char withinTile = 0xff;
  constexpr int places = 4;  // that are tried, beside the first one
  // The remainder closes the outline: in a polygon of 4 corners, edge 3 runs from corner 3 to
  // corner 0.
  const auto corner = [&](int number) {
    const float* place = &tile.verts[3 * polygon.verts[number % polygon.vertCount]];
    return Vector3{place[0], place[1], place[2]};
  };
  const Vector3 left = corner(border.edge), right = corner(border.edge + 1);
  const bool isWhole = border.side == withinTile;
  // Towards another tile, bmin and bmax give the shared part of the edge in 255ths; links within a
  // tile share all of it.
  const float first = isWhole ? 0 : border.bmin / 255.0f, last = isWhole ? 1 : border.bmax / 255.0f;
  Vector3 best = Maths::Lerp(left, right, first);
  for (int i = 1; i <= places; i++) {
    const Vector3 place = Maths::Lerp(left, right, Maths::Lerp(first, last, static_cast<float>(i) / places));
    if (here.DistanceTo(place) + place.DistanceTo(end) < here.DistanceTo(best) + best.DistanceTo(end))
      best = place;
  }
  return best;
}

}  // namespace

std::vector<dtPolyRef> LeastEffort::Find(const Spot& from, const Spot& to) {
  end_ = to.point;
  steps_ = {{from, 0, 0, false}};
  open_.emplace(0.0f, 0);
  while (!open_.empty()) {
    const size_t number = open_.top().second;
    open_.pop();
    // A copy, because Add appends to steps_ and may move its contents.
    const Step step = steps_[number];
    // The end counts only when it is taken from the queue; until then a cheaper way may still be
    // waiting there.
    if (step.isLast) return WayTo(step.before);
    const dtPolyRef here = step.to.polygon, previous = steps_[step.before].to.polygon;
    // A cheaper step over the same border has come since, and this entry is stale.
    if (number > 0 && least_[{previous, here}] < step.effort) continue;
    if (here == to.polygon) Add(to, number, true);
    const dtMeshTile* tile = nullptr;
    const dtPoly* polygon = nullptr;
    mesh_.getTileAndPolyByRefUnsafe(here, &tile, &polygon);
    for (unsigned int i = polygon->firstLink; i != DT_NULL_LINK; i = tile->links[i].next) {
      const dtLink& border = tile->links[i];
      if (border.ref && border.ref != previous)
        Add({border.ref, Crossing(border, *tile, *polygon, step.to.point, end_)}, number, false);
    }
  }
  return {};
}

void LeastEffort::Add(const Spot& to, size_t before, bool isLast) {
  const Step& last = steps_[before];
  const float effort = last.effort + EffortBetween(last.to.point, to.point, hurdles_);
  if (!isLast) {
    const auto [known, isNew] = least_.try_emplace({last.to.polygon, to.polygon}, effort);
    if (!isNew && known->second <= effort) return;
    known->second = effort;
  }
  // Ranked by the effort so far plus the straight rest: 10 spent and 5 to go make 15. The size is
  // the number the step gets on the next line, so this must come first.
  open_.emplace(effort + to.point.DistanceTo(end_), steps_.size());
  steps_.push_back({to, effort, before, isLast});
}

std::vector<dtPolyRef> LeastEffort::WayTo(size_t step) const {
  std::vector<dtPolyRef> way = {steps_[step].to.polygon};
  // Step 0 is the start and ends the chain.
  for (; step > 0; step = steps_[step].before) way.push_back(steps_[steps_[step].before].to.polygon);
  std::ranges::reverse(way);
  return way;
}

}  // namespace engine::detail
