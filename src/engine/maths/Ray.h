/*
 * Describes a line from an origin; At() counts in lengths of `direction`, which isn't normalised
 * here.
 */
#pragma once

#include "engine/maths/Vector3.h"

namespace engine {

struct Ray {
  Vector3 origin;
  Vector3 direction;

  constexpr Vector3 At(float distance) const { return origin + direction * distance; }

  friend constexpr bool operator==(const Ray&, const Ray&) = default;
};

}  // namespace engine
