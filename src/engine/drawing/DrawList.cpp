#include "engine/drawing/DrawList.h"

#include <algorithm>
#include <cmath>
#include <cstring>
#include <functional>
#include <span>

#include "engine/graphics/Geometry.h"

namespace engine {

namespace {

template <class T>
bool HaveSameBytes(const std::vector<T>& a, const std::vector<T>& b) {
  return a.size() == b.size() && (a.empty() || std::memcmp(a.data(), b.data(), a.size() * sizeof(T)) == 0);
}

// Takes back changes of less than a tenth of a millimetre, or of a thousandth of a pixel. The parts consist
// of numbers alone.
template <class T, class Part = std::identity>
void Settle(std::vector<T>& now, const std::vector<T>& before, Part part = {}) {
  if (now.size() != before.size()) return;
  for (size_t i = 0; i < now.size(); i++) {
    auto& is = std::invoke(part, now[i]);
    const auto& was = std::invoke(part, before[i]);
    const auto numbers = [](const auto& item) {
      return std::span(reinterpret_cast<const float*>(&item), sizeof(item) / sizeof(float));
    };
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
  const float metres = place.DistanceTo(was.TransformPoint(center)) +
                       is.right.DistanceTo(was.right) * half.x + is.up.DistanceTo(was.up) * half.y +
                       is.forward.DistanceTo(was.forward) * half.z;
  if (metres == 0) return 0;
  const float* upward = view.fromWorld[1];
  const float reach = is.right.Length() * half.x + is.up.Length() * half.y + is.forward.Length() * half.z;
  const Vector4 ahead = {view.fromWorld[3][0], view.fromWorld[3][1], view.fromWorld[3][2], 0};
  const float nearest = view.fromWorld.Apply(place).w - reach * std::sqrt(ahead.Dot(ahead));
  if (!(nearest > 0)) return INFINITY;
  return metres * Vector3{upward[0], upward[1], upward[2]}.Length() * view.screen.height / 2 / nearest;
}

}  // namespace

bool DrawList::LampSet::Merge(const LampSet& other, int32_t room) {
  LampSet merged = *this;
  for (size_t i = 0; i < other.count; i++) {
    if (std::count(places.begin(), places.begin() + count, other.places[i])) continue;
    if (merged.count >= room) return false;
    merged.places[merged.count++] = other.places[i];
  }
  if (merged.count > room) return false;
  *this = merged;
  return true;
}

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
  if (instances.size() != before.instances.size() || joints.size() != before.joints.size()) return;
  for (const Step& step : steps) {
    if (!step.look.geometry) continue;
    const Geometry& geometry = *step.look.geometry;
    for (uint32_t i = step.first; i < step.first + step.count; i++) {
      Instance& is = instances[i];
      const Instance& was = before.instances[i];
      if (is.firstJoint != was.firstJoint) continue;
      std::span poses(&is.world, 1);
      const Matrix* oldPoses = &was.world;
      if (step.look.isSkinned) {
        poses = std::span(joints).subspan(is.firstJoint, geometry.jointCount);
        oldPoses = &before.joints[was.firstJoint];
      }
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
