#pragma once

#include <cstddef>
#include <vector>

#include "engine/maths/Color.h"
#include "engine/maths/Quaternion.h"
#include "engine/maths/Vector3.h"

namespace Morvik {

// Where a unit's owner had it.
struct HistoryTransform {
  engine::Vector3 Position;
  engine::Quaternion Rotation;
  float Time = 0;  // of the game, when the sample came
};

// The path that a copy of a unit has yet to walk.
class HistoryTransformSystem {
 public:
  size_t length = 20;  // the most samples
  // The bounds of the speed at which a copy catches up, in shares of the way a second.
  float minLerp = 6;
  float maxLerp = 20;

  // The oldest first.
  const std::vector<HistoryTransform>& Items() const { return items_; }
  // None without samples.
  const HistoryTransform* Last() const { return items_.empty() ? nullptr : &items_.back(); }
  void Add(const HistoryTransform& sample);
  // The speed at which to catch up from there: the longer the path, the faster.
  float Distance(const engine::Vector3& position) const;
  // What to go for. It drops the samples that have been reached, but never the last; without any, it is the
  // place itself.
  HistoryTransform GetCurrent(const engine::Vector3& position, const engine::Quaternion& rotation);

  // The path as a line, for tools that show a scene to its author. It stops before the newest sample.
  static constexpr engine::Color drawColor{1, 0, 1, 1};
  std::vector<engine::Vector3> Draw(const engine::Vector3& position) const;

 private:
  std::vector<HistoryTransform> items_;
};

}  // namespace Morvik
