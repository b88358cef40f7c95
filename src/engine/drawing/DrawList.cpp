/*
 * Compares the list of a new picture with an earlier one and copies old numbers over new ones
 * where nobody could see the difference, so that the two can then be found equal. DrawList::Settle
 * therefore has to run on a filled list, before operator== is asked. It settles the views first,
 * then flat shapes in clusters, then the poses of meshes, and measures both in pixels through the
 * settled views. The earlier list is only read. Besides that, the code merges sets of lamps and
 * empties a list for refilling.
 */
#include "engine/drawing/DrawList.h"

#include <algorithm>
#include <bit>
#include <cmath>
#include <cstring>
#include <functional>
#include <span>

#include "engine/graphics/Geometry.h"

namespace engine {

namespace {

template <class T>
bool HaveSameBytes(const std::vector<T>& a, const std::vector<T>& b) {
  // Two empty vectors are equal without memcmp, which mustn't be given the null pointers they may
  // hold. Bytes are stricter than numbers: 0 and -0 count as different.
  return a.size() == b.size() && (a.empty() || std::memcmp(a.data(), b.data(), a.size() * sizeof(T)) == 0);
}

// Takes back changes of less than a tenth of a millimetre, or of a thousandth of a pixel. The parts consist
// of numbers alone.
template <class T, class Part = std::identity>
void Settle(std::vector<T>& now, const std::vector<T>& before, Part part = {}) {
  // Items are paired by their place alone, so with another number of them nothing is taken back.
  if (now.size() != before.size()) return;
  for (size_t i = 0; i < now.size(); i++) {
    auto& is = std::invoke(part, now[i]);
    const auto& was = std::invoke(part, before[i]);
    const auto numbers = [](const auto& item) {
      return std::span(reinterpret_cast<const float*>(&item), sizeof(item) / sizeof(float));
    };
    // A part goes back as a whole or not at all: one number that is off by 1e-4 or more, or is
    // NaN, keeps all of it new.
    if (std::ranges::equal(numbers(is), numbers(was),
                           [](float a, float b) { return std::abs(a - b) < 1e-4f; }))
      is = was;
  }
}

// How far a point of a mesh moves on the screen at most.
float PixelsBetween(const Matrix& was, const Matrix& is, const Geometry& geometry,
                    const DrawList::View& view) {
  const Vector3 &center = geometry.center, &half = geometry.halfSize;
  const Vector3 place = is.TransformPoint(center);
  // An upper bound for every point of the box: the way of its centre, plus the change of each axis
  // times half the side along it.
  const float metres = place.DistanceTo(was.TransformPoint(center)) +
                       is.right.DistanceTo(was.right) * half.x + is.up.DistanceTo(was.up) * half.y +
                       is.forward.DistanceTo(was.forward) * half.z;
  if (metres == 0) return 0;
  const float* upward = view.fromWorld[1];
  const float reach = is.right.Length() * half.x + is.up.Length() * half.y + is.forward.Length() * half.z;
  const Vector4 ahead = {view.fromWorld[3][0], view.fromWorld[3][1], view.fromWorld[3][2], 0};
  // The least w that a point of the mesh can have: that of the centre, less the farthest reach of
  // a corner straight towards the viewer.
  const float nearest = view.fromWorld.Apply(place).w - reach * std::sqrt(ahead.Dot(ahead));
  // A mesh that may reach the viewer's plane has no bound on the screen, so it counts as moved.
  // Written this way, the test also catches NaN.
  if (!(nearest > 0)) return INFINITY;
  // With an upward row of length 2, a screen 1080 high and a nearest w of 10, a way of 0.01
  // becomes 0.01 * 2 * 540 / 10 = 1.08 pixels.
  return metres * Vector3{upward[0], upward[1], upward[2]}.Length() * view.screen.height / 2 / nearest;
}

// Flat shapes that touch the one before them: the parts of a frame, the letters of a word, the limbs of a
// figure. They rest or move together, or gaps would open between them.
struct Cluster {
  uint32_t first, last;  // corners
  Vector3 low, high;

  bool Touches(const Cluster& other) const {
    constexpr float gap = 1e-3f;
    return std::ranges::all_of(std::array{&Vector3::x, &Vector3::y, &Vector3::z}, [&](auto axis) {
      return low.*axis <= other.high.*axis + gap && other.low.*axis <= high.*axis + gap;
    });
  }
  void Add(const Cluster& other) {
    // `first` stays, so clusters must be added in the order of their vertices; the range then
    // spans all corners between.
    last = other.last;
    for (float Vector3::*axis : {&Vector3::x, &Vector3::y, &Vector3::z}) {
      low.*axis = std::min(low.*axis, other.low.*axis);
      high.*axis = std::max(high.*axis, other.high.*axis);
    }
  }
};

std::vector<Cluster> ClustersOf(const DrawList& list, const DrawList::Step& step) {
  std::vector<Cluster> clusters;
  for (uint32_t place = step.first; place < step.first + step.count; place += 3) {
    // The second index isn't read: a triangle's other corner must be the vertex right before its
    // last. A fan 0 1 2, 0 2 3 fits this.
    const uint32_t first = list.indices[place], last = list.indices[place + 2];
    const Vector3& corner = list.vertices[first].position;
    Cluster triangle = {first, last, corner, corner};
    for (uint32_t i = last - 1; i <= last; i++) {
      const Vector3& other = list.vertices[i].position;
      triangle.Add({i, last, other, other});
    }
    // Only the latest cluster is asked, but with its whole box, so a letter may touch any part of
    // the word so far.
    if (!clusters.empty() && clusters.back().Touches(triangle)) {
      clusters.back().Add(triangle);
    } else {
      clusters.push_back(triangle);
    }
  }
  return clusters;
}

// Whether nobody sees how a corner has moved by less than so many pixels, or has changed its colour a little.
bool AreClose(const DrawList::Vertex& a, const DrawList::Vertex& b, const DrawList::View& view,
              float pixels) {
  constexpr float shadesPerPixel = 8;  // of 255
  if (a.uv != b.uv || a.min != b.min || a.max != b.max) return false;
  const auto shades = std::bit_cast<std::array<uint8_t, 4>>(a.color);
  const auto otherShades = std::bit_cast<std::array<uint8_t, 4>>(b.color);
  for (size_t i = 0; i < shades.size(); i++) {
    // At half a pixel, a channel may differ by up to 4 shades.
    if (static_cast<float>(std::abs(shades[i] - otherShades[i])) > pixels * shadesPerPixel) return false;
  }
  // Corners at rest are close even behind the viewer, where the projection below would refuse
  // them.
  if (a.position == b.position) return true;
  const Vector4 one = view.fromWorld.Apply(a.position), another = view.fromWorld.Apply(b.position);
  const Vector2 way = {(one.x / one.w - another.x / another.w) * view.screen.width / 2,
                       (one.y / one.w - another.y / another.w) * view.screen.height / 2};
  // Both must lie in front of the viewer; this also discards a `way` that was divided by a w of 0.
  return one.w > 0 && another.w > 0 && way.Length() < pixels;
}

// Takes back what nobody sees of the changes of flat shapes. Where some have come or gone, those before and
// behind them still find their own.
void SettleShapes(DrawList& now, const DrawList::Step& step, const DrawList& before,
                  const DrawList::Step& oldStep, float pixels) {
  const std::vector<Cluster> clusters = ClustersOf(now, step), old = ClustersOf(before, oldStep);
  const auto settle = [&](const Cluster& cluster, const Cluster& oldCluster) {
    const std::span is(&now.vertices[cluster.first], cluster.last - cluster.first + 1);
    const std::span was(&before.vertices[oldCluster.first], oldCluster.last - oldCluster.first + 1);
    // Clusters with different numbers of corners are never equal, so the copy below always fits.
    const bool rests = std::ranges::equal(
        is, was, [&](auto& a, auto& b) { return AreClose(a, b, now.views[step.view], pixels); });
    if (rests) std::ranges::copy(was, is.begin());
    return rests;
  };
  const size_t count = std::min(clusters.size(), old.size());
  const bool isSame = clusters.size() == old.size();
  // With equal numbers every pair is tried, even after one has moved. Otherwise this stops at the
  // first that doesn't rest, and the rest is paired from the end: if a third cluster joins five
  // old ones, two settle from the front and three from the back.
  size_t start = 0;
  while (start < count && (settle(clusters[start], old[start]) || isSame)) start++;
  for (size_t end = 1; end <= count - start; end++) {
    if (!settle(clusters[clusters.size() - end], old[old.size() - end])) break;
  }
}

}  // namespace

bool DrawList::LampSet::Merge(const LampSet& other, int32_t room) {
  LampSet merged = *this;
  for (size_t i = 0; i < other.count; i++) {
    if (std::count(places.begin(), places.begin() + count, other.places[i])) continue;
    // `room` may be at most lampsPerStep, or the next line would write past the array. With room
    // for 4, {1, 2, 3} and {3, 5} give {1, 2, 3, 5}.
    if (merged.count >= room) return false;
    merged.places[merged.count++] = other.places[i];
  }
  // Reached with too many only if this set was already larger than `room` and the other added
  // nothing.
  if (merged.count > room) return false;
  *this = merged;
  return true;
}

// Size, detail and atlas version keep their values.
void DrawList::Clear() {
  lamps.clear();
  views.clear();
  steps.clear();
  vertices.clear();
  indices.clear();
  instances.clear();
  joints.clear();
}

void DrawList::Settle(const DrawList& before, float pixels) {
  engine::Settle(views, before.views);
  engine::Settle(vertices, before.vertices, &Vertex::position);
  for (size_t i = 0; i < std::min(steps.size(), before.steps.size()); i++) {
    const Step &step = steps[i], &old = before.steps[i];
    const bool hasShapes = step.action == Action::Shapes || step.action == Action::WorldShapes;
    if (hasShapes && step.action == old.action && step.view == old.view && step.look == old.look)
      SettleShapes(*this, step, before, old, pixels);
  }
  auto old = before.steps.begin();
  for (const Step& step : steps) {
    if (!step.look.geometry) continue;
    // Where other meshes have come or gone, these still find their own.
    const auto same = std::find_if(old, before.steps.end(), [&](const Step& other) {
      return other.action == step.action && other.view == step.view && other.count == step.count &&
             other.look == step.look;
    });
    if (same == before.steps.end()) continue;
    // The search goes on behind the match, so no old step serves twice. A step without a match
    // leaves `old` where it is for the next one.
    old = same + 1;
    const Geometry& geometry = *step.look.geometry;
    for (uint32_t i = 0; i < step.count; i++) {
      Instance& is = instances[step.first + i];
      const Instance& was = before.instances[same->first + i];
      std::span poses(&is.world, 1);
      const Matrix* oldPoses = &was.world;
      if (step.look.isSkinned) {
        // The joints of a body may start elsewhere in the old list, so each list is read from its
        // own firstJoint. The same look means the same geometry and thus as many joints.
        poses = std::span(joints).subspan(is.firstJoint, geometry.jointCount);
        oldPoses = &before.joints[was.firstJoint];
      }
      // One joint that moves visibly keeps the whole pose new, so a body never mixes two poses.
      // Colour and phase stay new in any case.
      const bool rests = std::ranges::equal(poses, std::span(oldPoses, poses.size()), [&](auto& a, auto& b) {
        return PixelsBetween(a, b, geometry, views[step.view]) < pixels;
      });
      if (rests) std::copy_n(oldPoses, poses.size(), poses.begin());
    }
  }
}

bool DrawList::operator==(const DrawList& other) const {
  return width == other.width && height == other.height && detail == other.detail && lamps == other.lamps &&
         atlasVersion == other.atlasVersion && views == other.views && steps == other.steps &&
         HaveSameBytes(instances, other.instances) && HaveSameBytes(joints, other.joints) &&
         HaveSameBytes(vertices, other.vertices) && HaveSameBytes(indices, other.indices);
}

}  // namespace engine
