#pragma once

#include "engine/objects/Object.h"

namespace Morvik {

// A range to draw from: [0.9, 1] in content.
struct MinMaxRandomize {
  float min = 0;
  float max = 1;

  // Both ends are possible.
  float Random() const;

  static void Describe(engine::Type& type);
};

}  // namespace Morvik
