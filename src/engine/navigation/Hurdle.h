#pragma once

#include <span>

#include "engine/maths/Vector3.h"

namespace engine {

// What somebody can pass, but only with some effort, such as a door that he has to break.
struct Hurdle {
  Vector3 left, right;  // its ends, on the ground
  float effort;         // as many metres more

  // By a step on the ground.
  bool IsPassedBy(const Vector3& from, const Vector3& to) const {
    constexpr float storey = 1.5f;  // metres; more, and it is another floor
    const Vector3 width = right - left, step = to - from, apart = from - left;
    const float across = step.x * width.z - step.z * width.x;
    if (across == 0) return false;
    const float along = (apart.z * width.x - apart.x * width.z) / across;
    const float aside = (apart.z * step.x - apart.x * step.z) / across;
    const float above = apart.y + step.y * along - width.y * aside;
    return along >= 0 && along < 1 && aside >= 0 && aside <= 1 && above > -storey && above < storey;
  }
};

// Of a straight walk, in metres.
inline float EffortBetween(const Vector3& from, const Vector3& to, std::span<const Hurdle> hurdles) {
  float effort = from.DistanceTo(to);
  for (const Hurdle& hurdle : hurdles) {
    if (hurdle.IsPassedBy(from, to)) effort += hurdle.effort;
  }
  return effort;
}

}  // namespace engine
