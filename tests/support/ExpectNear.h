/*
 * Compares two vectors by the distance between them, so small errors on several axes add up to one
 * length against the tolerance.
 */
#pragma once

#include <gtest/gtest.h>

#include "engine/maths/Vector3.h"
#include "engine/objects/Text.h"

namespace engine {

inline void ExpectNear(const Vector3& actual, const Vector3& expected, float tolerance = 1e-5f) {
  EXPECT_LE(actual.DistanceTo(expected), tolerance)
      << Text::Format("({0}, {1}, {2}) instead of ({3}, {4}, {5})", actual.x, actual.y, actual.z, expected.x,
                      expected.y, expected.z);
}

}  // namespace engine
