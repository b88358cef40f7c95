#pragma once

#include <algorithm>
#include <cstdint>
#include <vector>

#include "engine/objects/Object.h"
#include "engine/objects/Ref.h"

namespace Morvik {

// The grade of a level, for characters, blueprints and workshop slots alike. A level outside the list gives
// the nearest grade; an empty list gives null.
template <class Grade>
Grade* NearestGrade(const std::vector<Ref<Grade>>& grades, int64_t level) {
  if (grades.empty()) return nullptr;
  return grades[std::clamp<int64_t>(level, 0, std::ssize(grades) - 1)];
}

}  // namespace Morvik
