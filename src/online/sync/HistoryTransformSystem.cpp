/*
 * Keeps a bounded queue of samples that Add fills at the back and GetCurrent empties from the
 * front. Distance measures the path that is left, from the given place through each sample in
 * turn.
 */
#include "online/sync/HistoryTransformSystem.h"

#include "engine/maths/Maths.h"

namespace Morvik {

using engine::Vector3;

void HistoryTransformSystem::Add(const HistoryTransform& sample) {
  items_.push_back(sample);
  if (items_.size() > length) items_.erase(items_.begin());
}

float HistoryTransformSystem::Distance(const Vector3& position) const {
  float way = items_.empty() ? 1 : 0;
  Vector3 from = position;
  for (const HistoryTransform& sample : items_)
    way += std::exchange(from, sample.Position).DistanceTo(sample.Position);
  // With the default bounds a path of 2 gives 10, one below 1.2 gives 6 and one above 4 gives 20.
  return engine::Maths::Clamp(way * 5, minLerp, maxLerp);
}

HistoryTransform HistoryTransformSystem::GetCurrent(const Vector3& position,
                                                    const engine::Quaternion& rotation) {
  constexpr float reached = 0.5f;
  if (items_.empty()) return {position, rotation};
  auto next = items_.begin();
  while (next + 1 != items_.end() && next->Position.DistanceTo(position) < reached) ++next;
  // Erasing returns the sample behind the erased ones, which is the one to go for. If none was
  // reached, nothing is erased and the first is returned.
  return *items_.erase(items_.begin(), next);
}

std::vector<Vector3> HistoryTransformSystem::Draw(const Vector3& position) const {
  if (items_.size() < 3) return {};
  std::vector<Vector3> line{position};
  for (size_t i = 0; i + 1 < items_.size(); i++) line.push_back(items_[i].Position);
  return line;
}

}  // namespace Morvik
