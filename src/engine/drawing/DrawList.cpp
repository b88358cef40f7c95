#include "engine/drawing/DrawList.h"

#include <cstring>

namespace engine {

namespace {

template <class T>
bool HaveSameBytes(const std::vector<T>& a, const std::vector<T>& b) {
  return a.size() == b.size() && (a.empty() || std::memcmp(a.data(), b.data(), a.size() * sizeof(T)) == 0);
}

}  // namespace

void DrawList::Clear() {
  views.clear();
  steps.clear();
  vertices.clear();
  indices.clear();
  instances.clear();
  joints.clear();
}

bool DrawList::operator==(const DrawList& other) const {
  return width == other.width && height == other.height && isFine == other.isFine &&
         atlasVersion == other.atlasVersion && views == other.views && steps == other.steps &&
         HaveSameBytes(instances, other.instances) && HaveSameBytes(joints, other.joints) &&
         HaveSameBytes(vertices, other.vertices) && HaveSameBytes(indices, other.indices);
}

}  // namespace engine
