#include "engine/drawing/DrawList.h"

#include <algorithm>
#include <cmath>
#include <cstring>
#include <functional>
#include <span>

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

void DrawList::Settle(const DrawList& before) {
  engine::Settle(views, before.views);
  engine::Settle(joints, before.joints);
  engine::Settle(instances, before.instances, &Instance::world);
  engine::Settle(vertices, before.vertices, &Vertex::position);
}

bool DrawList::operator==(const DrawList& other) const {
  return width == other.width && height == other.height && detail == other.detail && lamps == other.lamps &&
         atlasVersion == other.atlasVersion && views == other.views && steps == other.steps &&
         HaveSameBytes(instances, other.instances) && HaveSameBytes(joints, other.joints) &&
         HaveSameBytes(vertices, other.vertices) && HaveSameBytes(indices, other.indices);
}

}  // namespace engine
