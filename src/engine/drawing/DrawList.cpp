#include "engine/drawing/DrawList.h"

#include <algorithm>
#include <cstring>

namespace engine {

namespace {

template <class T>
bool HaveSameBytes(const std::vector<T>& a, const std::vector<T>& b) {
  return a.size() == b.size() && (a.empty() || std::memcmp(a.data(), b.data(), a.size() * sizeof(T)) == 0);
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

bool DrawList::operator==(const DrawList& other) const {
  return width == other.width && height == other.height && detail == other.detail && lamps == other.lamps &&
         atlasVersion == other.atlasVersion && views == other.views && steps == other.steps &&
         HaveSameBytes(instances, other.instances) && HaveSameBytes(joints, other.joints) &&
         HaveSameBytes(vertices, other.vertices) && HaveSameBytes(indices, other.indices);
}

}  // namespace engine
